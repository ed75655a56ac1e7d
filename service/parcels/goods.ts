/*
 * Builds the list of sample goods that other modules put into parcels. Each row of the table is
 * turned once, at loading, into an object with named fields, and gets a picture from the folder of
 * its category's icon.
 */
import type { ParcelProduct } from '../../src/records/parcel'
import { categories } from './items'
import { photoOf } from './pictures'

/** Something that members buy, as its marketplace describes it. One piece weighs and measures so much, packed. */
export interface Goods extends ParcelProduct {
  /**
   * Must be the id of an existing category, since the picture's folder is named after it.
   */
  item_id: number
  attributes: string
  image: string
  price: number
  /**
   * In kilograms: the four 500 g bags of hotpot base come to 2.2 with their packing.
   */
  weight: number
  /**
   * In centimetres: the yoga mat, 80 cm wide, is 80 long when rolled up.
   */
  size: [length: number, width: number, height: number]
}

/**
 * A tuple keeps the rows short, but the fields are told apart by position alone, so the order here
 * must match the destructuring below.
 */
type Row = [
  item_id: number,
  website: string,
  name: string,
  attributes: string,
  price: number,
  weight: number,
  size: Goods['size'],
]

/**
 * Others pick rows by position, such as 3, 12 and 4 for the chair, the cardigan and the lipsticks.
 * Add new rows at the end, or those picks shift; even then, picks made modulo the length change.
 */
const table: Row[] = [
  [
    1,
    'taobao',
    '2025秋冬新款韩版宽松加厚连帽卫衣女学生百搭慵懒风情侣装',
    '颜色：燕麦色；尺码：L',
    89,
    0.62,
    [35, 28, 8],
  ],
  [
    4,
    'tmall',
    '真无线蓝牙耳机主动降噪超长待机2025新款适用于苹果华为安卓通用',
    '颜色：象牙白；套餐：官方标配',
    199,
    0.18,
    [14, 10, 5],
  ],
  [
    2,
    'taobao',
    'Breathable Mesh Running sneakers for Men and Women, Lightweight Cushioned Sole, Non-slip Training Shoes',
    'Grey and orange, EU 42',
    268,
    0.95,
    [33, 21, 12],
  ],
  [
    10,
    '1688',
    '北欧实木电脑椅家用舒适久坐学生书房学习靠背办公椅可升降旋转',
    '颜色：原木色＋米白；升降款',
    438,
    11.4,
    [62, 58, 34],
  ],
  [5, 'tmall', '丝绒哑光口红礼盒套装女不易沾杯显白豆沙色', '色号：三支装 #12 #17 #21', 159, 0.3, [18, 12, 6]],
  [
    3,
    'taobao',
    '大容量双肩包女大学生书包防水15.6寸笔记本电脑包旅行背包',
    '颜色：雾霾蓝',
    128,
    0.84,
    [44, 30, 12],
  ],
  [
    9,
    'pdd',
    '全棉四件套纯棉床上用品简约格子被套床单 1.8m 床',
    '花型：奶油格；1.8m 床单款',
    219,
    2.7,
    [40, 34, 16],
  ],
  [
    7,
    'taobao',
    'City Street View Building blocks Set for Adults and Children, 2,356 Pieces with LED Lights and Display Box',
    'Corner bookshop, with lights',
    329,
    2.15,
    [48, 36, 9],
  ],
  [
    6,
    'tmall',
    '925纯银项链女轻奢小众设计感锁骨链生日礼物送女友',
    '款式：月光石吊坠；礼盒装',
    246,
    0.12,
    [10, 10, 5],
  ],
  [
    14,
    '1688',
    '加厚加宽防滑瑜伽垫初学者健身垫家用 185×80cm',
    '颜色：藕粉；厚度：10mm',
    76,
    1.6,
    [80, 16, 16],
  ],
  [
    8,
    'taobao',
    '重庆老火锅底料牛油特辣 500g×4 袋家用麻辣烫调料',
    '口味：特辣；四袋装',
    68,
    2.2,
    [28, 22, 10],
  ],
  [
    11,
    'tmall',
    '婴儿推车可坐可躺超轻便折叠高景观双向减震新生宝宝车',
    '颜色：森林绿；双向款',
    899,
    9.3,
    [88, 48, 30],
  ],
  [
    1,
    'taobao',
    "Women's Long Sleeve Knitted cardigan, Loose Korean Style, Soft and Thick for Autumn and Winter, with Pockets",
    'Beige, one size',
    138.5,
    0.71,
    [36, 30, 9],
  ],
  [
    9,
    '1688',
    '透明收纳盒抽屉式塑料内衣袜子整理箱衣柜分层储物柜 6 个装',
    '规格：大号 6 个',
    96,
    4.8,
    [54, 42, 38],
  ],
  [12, 'taobao', '小王子 中英双语精装彩图绘本 儿童文学经典 全两册', '套装：两册', 45.8, 0.9, [26, 19, 5]],
  [16, 'tmall', '车载手机支架磁吸导航仪表台出风口两用', '颜色：深空灰', 39.9, 0.16, [12, 9, 6]],
  [15, 'pdd', '瓦楞纸猫抓板窝耐磨不掉屑大号一体立式磨爪器', '尺寸：大号 60cm', 52, 1.9, [61, 30, 14]],
  [13, 'taobao', '日系 A5 活页手账本套装 ins 风少女礼盒 含贴纸胶带', '颜色：雾紫', 58, 0.55, [24, 18, 6]],
]

export const goods: Goods[] = table.map(
  ([item_id, website, name, attributes, price, weight, size], index) => {
    // An `item_id` without a category would throw here, while the module loads, and not later in a
    // call.
    const icon = categories.find(({ id }) => id === item_id)!.name_en
    // The factor spreads the rows out: the two rows of clothes, at 0 and 12, ask for 0 and 564 and
    // so don't pass the same number.
    const image = photoOf(`parcel-list-img/${icon}`, index * 47)
    return { item_id, website, name, attributes, price, weight, size, image }
  },
)
