/*
 * Keeps the categories of goods and answers what follows from them: the choices of the form, the
 * names on a parcel and the advice on how goods travel. Lookups go by category id and give null,
 * undefined or false for an id that isn't there, so callers needn't check first.
 */
import type { Context } from 'hono'
import type { Item } from '../../src/records/parcel-catalogue'
import { say } from '../state'

/**
 * The ending carries meaning: `travelsSensitive` reads it, so a new value must end in `sensitive`
 * exactly when such goods travel that way.
 */
type Advice =
  'force_recommend_normal' | 'force_recommend_sensitive' | 'recommend_normal' | 'recommend_sensitive'

interface Category {
  /**
   * Parcels, goods and the form refer to a category by this number, so it must stay the same even
   * if the rows are moved.
   */
  id: number
  name_en: string
  name_zh: string
  /** How the goods should travel. */
  advice?: Advice
  /**
   * Search terms in both languages, parted by single spaces. A term can't contain a space itself:
   * 'phone case' would become two, and a double space would add an empty one.
   */
  words: string
}

/** The English name names the icon. Categories 1, 2, 3 and 6 can be insured for the way back. */
export const categories: Category[] = [
  {
    id: 1,
    name_en: 'Clothes',
    name_zh: '服装',
    advice: 'force_recommend_normal',
    words: '卫衣 连衣裙 外套 T恤 牛仔裤 毛衣 针织 衬衫 羽绒服 dress cardigan hoodie jeans',
  },
  {
    id: 2,
    name_en: 'Shoes',
    name_zh: '鞋子',
    advice: 'recommend_normal',
    words: '运动鞋 帆布鞋 凉鞋 拖鞋 高跟鞋 靴 sneakers sandals slippers',
  },
  {
    id: 3,
    name_en: 'Bags',
    name_zh: '箱包',
    advice: 'recommend_normal',
    words: '双肩包 斜挎包 手提包 行李箱 钱包 backpack handbag luggage',
  },
  {
    id: 4,
    name_en: 'Electronics',
    name_zh: '电子产品',
    advice: 'recommend_sensitive',
    words: '蓝牙 耳机 充电宝 充电器 键盘 手机壳 数据线 earbuds keyboard phone',
  },
  {
    id: 5,
    name_en: 'Cosmetics',
    name_zh: '化妆品',
    advice: 'force_recommend_sensitive',
    words: '口红 面膜 精华液 防晒 香水 粉底 lipstick sunscreen perfume',
  },
  {
    id: 6,
    name_en: 'Accessories',
    name_zh: '饰品',
    advice: 'recommend_normal',
    words: '项链 耳环 手链 发夹 手表 necklace earrings bracelet watch',
  },
  {
    id: 7,
    name_en: 'Toys',
    name_zh: '玩具',
    advice: 'recommend_normal',
    words: '积木 毛绒公仔 拼图 遥控车 puzzle plush blocks',
  },
  {
    id: 8,
    name_en: 'Food',
    name_zh: '食品',
    advice: 'force_recommend_sensitive',
    words: '零食 茶叶 坚果 火锅底料 snacks noodles',
  },
  {
    id: 9,
    name_en: 'Household',
    name_zh: '家居用品',
    advice: 'recommend_normal',
    words: '收纳 马克杯 床单 四件套 窗帘 锅 保温杯 storage bedding curtain kitchen',
  },
  {
    id: 10,
    name_en: 'Furniture',
    name_zh: '家具',
    advice: 'force_recommend_normal',
    words: '书桌 椅子 电脑椅 置物架 床头柜 沙发 desk chair shelf sofa',
  },
  {
    id: 11,
    name_en: 'Baby',
    name_zh: '母婴用品',
    advice: 'recommend_normal',
    words: '婴儿 宝宝 奶瓶 纸尿裤 baby stroller',
  },
  {
    id: 12,
    name_en: 'Books',
    name_zh: '书籍',
    advice: 'force_recommend_normal',
    words: '绘本 小说 教材 词典 novel textbook',
  },
  {
    id: 13,
    name_en: 'Stationery',
    name_zh: '文具',
    advice: 'recommend_normal',
    words: '中性笔 笔记本子 手账 贴纸 notebook stickers',
  },
  {
    id: 14,
    name_en: 'Sports',
    name_zh: '运动户外',
    advice: 'recommend_normal',
    words: '瑜伽垫 哑铃 羽毛球 帐篷 yoga badminton camping',
  },
  {
    id: 15,
    name_en: 'Pets',
    name_zh: '宠物用品',
    advice: 'recommend_normal',
    words: '猫砂 猫抓板 狗窝 牵引绳 litter leash',
  },
  {
    id: 16,
    name_en: 'Automotive',
    name_zh: '汽车用品',
    advice: 'recommend_sensitive',
    words: '车载 行车记录仪 座垫 雨刷 dashcam wiper',
  },
  { id: 17, name_en: 'Others', name_zh: '其他', words: '杂货 礼品 gift misc' },
]

/**
 * `name` follows the member's language, while `keywords` holds both names and all terms, so a
 * search in it finds a category in either language.
 */
export const itemsFor = (c: Context): Item[] =>
  categories.map(({ id, name_en, name_zh, words }) => ({
    id,
    name: say(c, name_en, name_zh),
    name_en,
    keyword: words.split(' '),
    keywords: `${name_en} ${name_zh} ${words}`,
  }))

/**
 * For a null or unknown id the empty object lets the defaults step in, and all three names are
 * null, as for a parcel nobody has claimed yet.
 */
export function itemName(c: Context, id?: number | null) {
  const { name_en = null, name_zh = null } = categories.find((category) => category.id === id) ?? {}
  return {
    item_name_en: name_en,
    item_name_zh: name_zh,
    item_name_locale: name_en && say(c, name_en, name_zh!),
  }
}

/**
 * Undefined has two causes: there is no such category, or it has no advice, as with 17.
 */
export const adviceFor = (id: number) => categories.find((category) => category.id === id)?.advice

/**
 * Category 5 has `force_recommend_sensitive` and gives true; 1 gives false, and so does 17, which
 * has no advice.
 */
export const travelsSensitive = (id: number) => adviceFor(id)?.endsWith('sensitive') ?? false
