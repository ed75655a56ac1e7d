/*
 * Turns two compact tables of sample posts into PostSeed objects, which the community store mixes
 * with its other seeds. A row holds what has to be written by hand: author, title and text in both
 * languages, and for the longer table also type, pictures and keywords. The row's position
 * supplies age, views and more, so these numbers come out the same on every start. The order of
 * the rows is therefore data, and moving one changes its numbers.
 */
import type { PostSeed, Text } from './seed'

/**
 * The tuple ties meaning to position: shortSeeds destructures the six fields in exactly this
 * order. The pictures become the seed's hues, and the first of them serves as the cover.
 */
type Line = [
  by: number,
  type: PostSeed['type'],
  pictures: number[],
  keywords: Text[],
  title: Text,
  text: Text,
]

/**
 * English comes first and Chinese second, the order in which say() receives them. Posts share
 * these constants because the keyword totals count by the word, so another spelling would become a
 * tag of its own.
 */
const sea: Text = ['seafreight', '海运']
const air: Text = ['airfreight', '空运']
const tips: Text = ['tips', '小技巧']
const home: Text = ['homeoffice', '居家办公']
const baby: Text = ['baby', '宝宝']
const kitchen: Text = ['kitchen', '厨房']
const plants: Text = ['plants', '植物']
const fashion: Text = ['fashion', '穿搭']

/** The newest first. */
const lines: Line[] = [
  [
    201001,
    'share',
    [12],
    [plants, sea],
    ['Six plant stands in one carton', '六个花架，一箱搞定'],
    [
      'Flat packed, 14 kg, eighteen days. The screws were all there.',
      '平板包装，14 公斤，十八天到，螺丝一颗不少。',
    ],
  ],
  [
    201003,
    'share',
    [33, 8],
    [fashion],
    ['Linen trousers that survive the washing machine', '机洗也不变形的亚麻裤'],
    ['Take one size up. The colours are those of the photos.', '建议买大一码，颜色和图片一样。'],
  ],
  [
    201002,
    'enquiry',
    [],
    [air],
    ['Does a power bank go by air?', '充电宝可以空运吗？'],
    ['It has 10,000 mAh and says so on the back. Who has sent one?', '一万毫安，背面有标注。有人寄过吗？'],
  ],
  [
    201005,
    'share',
    [5],
    [kitchen],
    ['A rice cooker for one', '一人食电饭煲'],
    ['Check the plug before you order: mine came with an adapter.', '下单前看清楚插头，我的附了转换头。'],
  ],
  [
    201004,
    'article',
    [14, 22],
    [tips],
    ['How I keep eleven parcels apart', '十一个包裹，我这样不弄混'],
    [
      'I write what is inside into the remark, the day I order it. Future me says thank you.',
      '下单当天就在备注写清楚里面是什么，以后会感谢自己。',
    ],
  ],
  [
    201001,
    'share',
    [19],
    [home],
    ['The chair that ended my back pain', '坐了不腰疼的椅子'],
    ['21 kg, by sea. Ask for the wooden frame, the arms stick out.', '21 公斤走海运。扶手突出，建议加木架。'],
  ],
  [
    201003,
    'enquiry',
    [3],
    [baby],
    ['Which pram fits a small lift?', '哪款婴儿车进得了小电梯？'],
    ['Ours is 80 cm wide. It should fold with one hand.', '电梯宽 80 厘米，想要能单手收的。'],
  ],
  [
    201005,
    'share',
    [27],
    [plants],
    ['Grow lights for a dark kitchen', '阳台朝北也能种菜的补光灯'],
    ['Basil since March, and no end in sight.', '罗勒从三月长到现在。'],
  ],
  [
    201002,
    'share',
    [],
    [tips, sea],
    ['What sea freight really took: five shipments compared', '海运到底几天？五次记录'],
    [
      '16, 18, 15, 22 and 17 days. The long one was over New Year.',
      '16、18、15、22、17 天，最久那次碰上过年。',
    ],
  ],
  [
    201004,
    'share',
    [9, 30, 16],
    [fashion],
    ['Rain jackets for the whole family', '全家的雨衣'],
    ['Four jackets, 2.3 kg, and it has rained every day since.', '四件 2.3 公斤，收到后天天下雨。'],
  ],
  [
    201001,
    'share',
    [24],
    [kitchen],
    ['Glass boxes arrived whole, all twelve', '十二个玻璃保鲜盒，一个没碎'],
    ['The shop wrapped each one, the warehouse added a frame.', '店家逐个包好，仓库又加了木架。'],
  ],
  [
    201005,
    'enquiry',
    [],
    [home],
    ['Standing desk: one motor or two?', '升降桌选单电机还是双电机？'],
    ['Two screens and a cat will stand on it.', '上面要放两个屏幕和一只猫。'],
  ],
  [
    201003,
    'article',
    [11],
    [tips],
    ['Read the size table, not the letters', '看尺码表，别看字母'],
    ['An L is whatever the shop says it is. Centimetres are not.', 'L 码由店家说了算，厘米不会骗人。'],
  ],
  [
    201002,
    'share',
    [6],
    [air],
    ['Birthday present in six days', '六天到手的生日礼物'],
    [
      'Ordered on Friday, unpacked on Thursday. Air freight is worth it twice a year.',
      '周五下单，周四拆箱。空运一年用两次就值了。',
    ],
  ],
  [
    201004,
    'share',
    [18, 2],
    [home, sea],
    ['A wall of shelves for 300 ringgit', '300 令吉装满一面墙'],
    ['Measure twice, and then a third time.', '量两次，再量第三次。'],
  ],
  [
    201001,
    'share',
    [29],
    [baby],
    ['Wooden blocks without a smell', '没有味道的木头积木'],
    ['He throws them, they hold.', '儿子天天摔，都没坏。'],
  ],
  [
    201003,
    'share',
    [],
    [fashion, tips],
    ['Shoes: take the box off', '买鞋记得去鞋盒'],
    [
      'Three pairs without boxes were half the volume. The warehouse does it when you ask.',
      '三双去掉鞋盒，体积少一半，可以请仓库处理。',
    ],
  ],
  [
    201005,
    'share',
    [21],
    [kitchen],
    ['The small oven everybody asks about', '大家都在问的小烤箱'],
    ['32 litres, and two trays that really fit.', '32 升，两个烤盘刚刚好。'],
  ],
]

/**
 * The first row gets id 25 and an age of 190 hours; each row below is one id lower and 31 hours
 * older, so the eighteenth ends at id 8 and 717 hours. A row added at the top takes id 25 and
 * shifts the others down by one. Ids must stay clear of the other seeds, since posts are looked up
 * by id alone. The remainder scatters the views from 240 up to 6339 at most: index 1 gives 240 +
 * 1819 = 2059. Likes stay below 190: index 6 gives 222 % 190 = 32.
 */
export const shortSeeds: PostSeed[] = lines.map(([by, type, hues, keywords, title, text], nth) => ({
  ...{ by, type, hues, keywords, title, text },
  id: 25 - nth,
  hours: 190 + nth * 31,
  views: 240 + ((nth * 7919) % 6100),
  likes: (nth * 37) % 190,
}))

/**
 * Ids are written out because the test page's cards lead to them, so they must not depend on the
 * row order. They stay below 2001, the first id a newly published post gets.
 */
const cards: [id: number, by: number, title: Text, text: Text][] = [
  [
    1001,
    201004,
    ['A lamp that folds flat', '能折平的台灯'],
    ['It travelled in an envelope: 300 g.', '装在信封里寄来的，才 300 克。'],
  ],
  [
    1003,
    201005,
    ['What fits into one kilogram, and what does not', '一公斤能装什么，不能装什么'],
    ['Five T-shirts do. One pair of boots does not.', '五件 T 恤可以，一双靴子就不行。'],
  ],
  [
    1007,
    201001,
    ['My first shipment by sea', '第一次走海运'],
    ['Nineteen days, and every box was dry.', '十九天送到，每个箱子都是干的。'],
  ],
  [
    1011,
    201002,
    ['Tea from three provinces', '来自三个省的茶'],
    ['Sealed tins keep it fresh all the way.', '密封罐装，一路都新鲜。'],
  ],
]

/** Old posts without pictures, which the sample cards of the app's test page lead to. */
export const cardSeeds: PostSeed[] = cards.map(([id, by, title, text], nth) => ({
  ...{ id, by, title, text, type: 'share', keywords: [], hues: [] },
  ...{ hours: 10_000 + nth * 24, views: 600 + nth * 31, likes: 88 },
}))
