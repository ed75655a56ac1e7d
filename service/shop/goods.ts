/*
 * Holds the fixed list of goods from which the shops' offers are made, with names in two
 * languages, a price in yuan and the groups of options a buyer chooses from. Small builders keep
 * the list short, and the long option lists for phone cases are computed. `goodsPhoto` supplies
 * pictures by category and hue, and remembers each one in a map that lasts as long as the module.
 */
import { photoOf } from '../parcels/pictures'

/** In English and in Chinese. */
export type Words = readonly [english: string, chinese: string]

export interface Group {
  /**
   * The heading of the choice, such as 'Colour', not one of its options.
   */
  name: Words
  /**
   * A buyer takes one from each group, so the combinations multiply: four colours and four sizes
   * make sixteen for the sweatshirt.
   */
  options: Words[]
  /** Each option has a picture. */
  isShown?: boolean
}

/** What the platforms sell: a kind of goods, of which each shop has its own make. */
export interface Kind {
  name: Words
  /**
   * In English only. Search looks through it along with both names, so 'shoes' finds this category
   * as well as the name.
   */
  category: string
  /** In yuan. */
  price: number
  /**
   * Empty for goods that come in a single form, such as the building blocks.
   */
  groups: Group[]
}

/**
 * Among the builders, this one alone marks its options as having pictures.
 */
const colour = (...options: Words[]): Group => ({ name: ['Colour', '颜色'], options, isShown: true })
/**
 * A size reads the same in both languages, so each string fills both places of the pair.
 */
const size = (...sizes: string[]): Group => ({
  name: ['Size', '尺码'],
  options: sizes.map((one) => [one, one]),
})
/**
 * For any other choice: the group's own name comes first, then its options as pairs.
 */
const choice = (name: Words, ...options: Words[]): Group => ({ name, options })

/**
 * The constants' names are shorthand for the code; buyers read the words in the pair, so `white`
 * is shown as 'Ivory'.
 */
const oat: Words = ['Oat', '燕麦色']
const black: Words = ['Black', '黑色']
const blue: Words = ['Misty blue', '雾霾蓝']
const green: Words = ['Forest green', '森林绿']
const white: Words = ['Ivory', '象牙白']
const pink: Words = ['Dusty pink', '藕粉']

/**
 * Five model lines with ten numbers each, from 8 to 17, make 50 models: 'Luna 8' to 'Orbit 17'.
 * The names are the same in both languages.
 */
const phones = ['Luna', 'Vero', 'Kite', 'Solo', 'Orbit'].flatMap((line) =>
  Array.from({ length: 10 }, (_, nth): Words => [`${line} ${nth + 8}`, `${line} ${nth + 8}`]),
)
/**
 * Four patterns in five colours make 20 options, such as 'Waves, misty blue'. The English colour
 * is put in lower case because it follows a comma. With the 50 models, the phone case comes to
 * 1,000 combinations.
 */
const patterns: Words[] = [
  ['Plain', '纯色'],
  ['Waves', '海浪'],
  ['Daisies', '雏菊'],
  ['Mountains', '远山'],
].flatMap(([english, chinese]) =>
  [black, white, blue, green, pink].map((one): Words => [
    `${english}, ${one[0].toLowerCase()}`,
    `${chinese}·${one[1]}`,
  ]),
)

/**
 * The order matters. Search takes a place's remainder by the length of this list as the index of
 * its kind, so with 18 kinds place 20 is judged by `kinds[2]`, the running shoes. Adding, removing
 * or moving an entry changes which places fit a search.
 */
export const kinds: Kind[] = [
  {
    name: ['Loose Hooded Sweatshirt, Thick Fleece, for Men and Women', '宽松加厚连帽卫衣 秋冬情侣装'],
    category: 'Clothes',
    price: 89,
    groups: [colour(oat, black, blue, green), size('S', 'M', 'L', 'XL')],
  },
  {
    name: ['Wireless Earphones with Noise Cancelling, 40 Hours', '真无线降噪蓝牙耳机 40小时续航'],
    category: 'Electronics',
    price: 199,
    groups: [colour(white, black, pink)],
  },
  {
    name: ['Breathable Running Shoes, Light Cushioned Sole', '透气网面跑步鞋 轻便缓震'],
    category: 'Shoes',
    price: 268,
    groups: [colour(black, white, blue), size('36', '37', '38', '39', '40', '41', '42', '43')],
  },
  {
    name: ['Swivel Office Chair with Wooden Arms', '实木扶手电脑椅 可升降旋转'],
    category: 'Furniture',
    price: 438,
    groups: [colour(oat, green), choice(['Base', '底座'], ['Fixed', '固定'], ['Adjustable', '可升降'])],
  },
  {
    name: ['Velvet Matte Lipstick, Long-lasting', '丝绒哑光口红 不易沾杯'],
    category: 'Cosmetics',
    price: 59,
    groups: [
      choice(['Shade', '色号'], ['12 Rosewood', '12 豆沙'], ['17 Brick', '17 砖红'], ['21 Peach', '21 蜜桃']),
    ],
  },
  {
    name: ['City Backpack for 15.6" Laptops, Water-repellent', '大容量双肩包 15.6寸电脑包 防泼水'],
    category: 'Bags',
    price: 128,
    groups: [colour(blue, black, oat)],
  },
  {
    name: ['Cotton Bedding Set, Four Pieces', '全棉四件套 被套床单'],
    category: 'Household',
    price: 219,
    groups: [colour(oat, pink, blue), choice(['Bed', '床宽'], ['1.5 m', '1.5米'], ['1.8 m', '1.8米'])],
  },
  {
    name: ['Corner Bookshop Building Blocks with Lights, 2,356 Pieces', '街角书店积木 2356颗 带灯光'],
    category: 'Toys',
    price: 329,
    groups: [],
  },
  {
    name: ['Moonstone Necklace, Sterling Silver', '月光石项链 925纯银'],
    category: 'Accessories',
    price: 246,
    groups: [choice(['Packing', '包装'], ['Gift box', '礼盒装'])],
  },
  {
    name: ['Non-slip Yoga Mat, 185 × 80 cm', '加宽防滑瑜伽垫 185×80cm'],
    category: 'Sports',
    price: 76,
    groups: [
      colour(pink, blue, green),
      choice(['Thickness', '厚度'], ['8 mm', '8毫米'], ['10 mm', '10毫米']),
    ],
  },
  {
    name: ['Chongqing Hot Pot Base, Extra Spicy, 4 × 500 g', '重庆火锅底料 特辣 500g×4袋'],
    category: 'Food',
    price: 68,
    groups: [],
  },
  {
    name: ['Folding Baby Stroller, Seat and Bed', '折叠婴儿推车 可坐可躺'],
    category: 'Baby',
    price: 899,
    groups: [colour(green, oat)],
  },
  {
    name: ['Phone Case for Any Model, Soft Edge', '全机型手机壳 软边防摔'],
    category: 'Electronics',
    price: 18,
    groups: [
      { name: ['Model', '型号'], options: phones },
      { name: ['Pattern', '图案'], options: patterns },
    ],
  },
  {
    name: ['Clear Storage Drawers, Stackable', '透明抽屉收纳盒 可叠加'],
    category: 'Household',
    price: 32,
    groups: [choice(['Size', '规格'], ['Medium', '中号'], ['Large', '大号'])],
  },
  {
    name: ['The Little Prince, Illustrated, Chinese and English', '小王子 中英双语精装彩图'],
    category: 'Books',
    price: 45.8,
    groups: [],
  },
  {
    name: ['Magnetic Phone Holder for the Car', '磁吸车载手机支架'],
    category: 'Automotive',
    price: 39.9,
    groups: [colour(black, white)],
  },
  {
    name: ['Cat Scratcher of Corrugated Board', '瓦楞纸猫抓板 耐磨不掉屑'],
    category: 'Pets',
    price: 52,
    groups: [choice(['Length', '长度'], ['45 cm', '45厘米'], ['60 cm', '60厘米'])],
  },
  {
    name: ['A5 Ring Planner with Stickers and Tape', 'A5活页手账本 含贴纸胶带'],
    category: 'Stationery',
    price: 58,
    groups: [colour(pink, blue, white)],
  },
]

/**
 * Keyed by category and hue together, and shared by all members.
 */
const drawn = new Map<string, string>()

/** The same picture is drawn once. */
export function goodsPhoto(category: string, hue: number) {
  // The hue is reduced to one turn first, so 370 and 10 share a key and a picture.
  const key = `${category} ${hue % 360}`
  if (!drawn.has(key)) drawn.set(key, photoOf(`parcel-list-img/${category}`, hue % 360))
  return drawn.get(key)!
}
