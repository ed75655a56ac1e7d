/*
 * Holds the content the community starts with: the writers, the posts anyone can see and the posts
 * given to a long-standing member. Times are ages in hours, not dates, so the content stays
 * equally fresh whenever the service starts. Texts come in pairs, and people are referred to by
 * their number in writers. The last twelve own posts are generated, each 30 days older than the
 * one before, which gives the list enough length to be paged through.
 */
import type { Member } from '../../src/records/member'
import type { LinkedItem } from '../../src/records/post'
import { portrait } from '../picture'

/** English and Chinese. */
export type Text = [string, string]

/** Who writes in the community, by the number of the member. */
export const writers: Record<number, Partial<Member>> = {
  201001: { full_name: 'Nurul Ismail', gender: 'F', level_id: 5, avatar: portrait(1) },
  201002: { full_name: 'Wei Ting Wong', gender: 'M', level_id: 2, avatar: '' },
  201003: { full_name: 'Priya Nair', gender: 'F', level_id: 4, avatar: '' },
  201004: { full_name: 'Jun Hao Lim', gender: 'M', level_id: 1, avatar: portrait(2) },
  201005: { full_name: 'Siew Yin Chong', gender: 'F', level_id: 3, avatar: '' },
}

/**
 * Used for comments and replies alike, so the type would allow replies to replies; the seeds here
 * stop at one level.
 */
interface CommentSeed {
  /**
   * The number of a writer, which has to exist as a key in writers for the name and face to be
   * found.
   */
  by: number
  /**
   * English first, Chinese second. The order matters, since the language is chosen by position.
   */
  text: Text
  /** How many hours ago it was written. */
  hours: number
  /**
   * Left out where nobody has liked it, as in the thank-you under post 31.
   */
  likes?: number
  /**
   * Each is younger than the comment it answers: under post 31 the comment is 17 hours old, its
   * replies 16 and 15.
   */
  replies?: CommentSeed[]
}

/**
 * A post before it is described for a member. It isn't only read: each view of an own post raises
 * its income here.
 */
export interface PostSeed {
  /**
   * Unique across both lists, as posts are looked up by it. It says nothing about age: the
   * generated posts run from 100 down to 89 and are older than post 31. The tests rely on 27, 30
   * and 31.
   */
  id: number
  /**
   * Left out of the own posts, whose type omits it, because their writer is whichever member
   * receives them.
   */
  by: number
  /**
   * The English half also names the post's line in the earnings, so two own posts with the same
   * one would be counted together.
   */
  title: Text
  /**
   * Kept as plain text with line breaks. Post 7 has tags and angle brackets in it, so whoever
   * shows it has to cope with both.
   */
  text: Text
  /**
   * May be empty, as for post 26; each keyword is a pair of its own.
   */
  keywords: Text[]
  type: 'share' | 'enquiry' | 'article'
  /** The colours of its pictures. */
  hues: number[]
  /**
   * Age of the post. It should be larger than that of its comments, or they would seem to be
   * written before it: post 30 has 52 and its comment 40.
   */
  hours: number
  /**
   * Where the count starts; reading the post adds to it.
   */
  views: number
  likes: number
  /**
   * Ringgit as text, for own posts. The generated ones use 0.002 a view, so 310 views give 0.62;
   * that figure is written out there and has to follow AMOUNT in the earnings if the rate changes.
   */
  income?: string
  /** Why it was taken down. */
  rejected?: string
  /** What a member has written and attached, as it came. */
  written?: { images: string[]; items: LinkedItem[]; orig: string }
  /**
   * Without an id of their own, so ids have to be given when the post is described. The price
   * before may equal the current one, as for the shelf at 76.50.
   */
  items?: { title: Text; hue: number; price: string; before?: string; is_tmall?: number }[]
  /**
   * Written oldest first, unlike the posts: those under post 31 are 17, 9 and 3 hours old. New
   * comments are added at the end, which keeps this order.
   */
  comments?: CommentSeed[]
}

/** The newest first. */
export const postSeeds: PostSeed[] = [
  {
    id: 31,
    by: 201002,
    title: ['My desk setup, all from one shipment', '我的书桌改造，一次集运搞定'],
    text: [
      'Four weekends of browsing, eleven parcels, one shipment by sea.\n\nThe lamp and the shelf came in one box, so I asked for a wooden frame around it. Nothing was scratched. The desk mat was the last parcel to arrive: worth waiting for it, since everything went out together and the first kilogram is paid only once.\n\nTip: measure your desk before you order the shelf. I did it afterwards.',
      '逛了四个周末，十一个包裹，一次海运到家。\n\n台灯和置物架在同一箱，我加了木架，一点刮痕都没有。桌垫最后才到仓，值得等：一起发货，首重只付一次。\n\n小贴士：买置物架之前先量书桌。我是买完才量的。',
    ],
    keywords: [
      ['desksetup', '书桌改造'],
      ['seafreight', '海运'],
      ['homeoffice', '居家办公'],
    ],
    type: 'share',
    hues: [190, 25, 265],
    hours: 20,
    views: 5230,
    likes: 148,
    items: [
      {
        title: [
          'Clamp lamp with three colours of light, 48 cm arm, for desks up to 6 cm',
          '夹式护眼台灯 三色调光 48 厘米长臂',
        ],
        hue: 45,
        price: '89.00',
        before: '129.00',
        is_tmall: 1,
      },
      {
        title: ['Desk shelf, walnut, 80 cm', '胡桃木桌面置物架 80 厘米'],
        hue: 20,
        price: '76.50',
        before: '76.50',
        is_tmall: 0,
      },
    ],
    comments: [
      {
        by: 201003,
        text: [
          'How heavy was all of it? I want to do the same for my sister’s room.',
          '总共多重？我也想给妹妹的房间弄一套。',
        ],
        hours: 17,
        likes: 6,
        replies: [
          {
            by: 201002,
            text: ['38 kg, and the shelf was half of that.', '38 公斤，置物架就占了一半。'],
            hours: 16,
            likes: 3,
          },
          { by: 201003, text: ['Thank you!', '谢谢！'], hours: 15 },
        ],
      },
      {
        by: 201004,
        text: ['Clean. Where is the cable tray from?', '好整洁。理线槽在哪里买的？'],
        hours: 9,
      },
      {
        by: 201001,
        text: [
          'The wooden frame is a good idea. My last lamp came with a broken foot, and after that I order it for everything that has a screen or a bulb.',
          '加木架真的有用。我上次的台灯底座坏了，之后凡是有屏幕或灯泡的我都加。',
        ],
        hours: 3,
        likes: 12,
      },
    ],
  },
  {
    id: 30,
    by: 201005,
    title: ['Baby clothes: which sizes to order?', '宝宝衣服该买什么尺码？'],
    text: [
      'My boy is eight months old and 72 cm tall. Shops write 73, 80 or “6 to 12 months”, and no two of them mean the same. What did you order, and did it shrink?',
      '宝宝八个月，72 厘米。店家有写 73、80，也有写“6 到 12 个月”，每家都不一样。你们买多大？会缩水吗？',
    ],
    keywords: [['baby', '宝宝']],
    type: 'enquiry',
    hues: [330],
    hours: 52,
    views: 870,
    likes: 9,
    comments: [
      {
        by: 201001,
        text: ['Take 80. They grow faster than sea freight.', '买 80。宝宝长得比海运快。'],
        hours: 40,
        likes: 31,
      },
    ],
  },
  {
    id: 29,
    by: 201004,
    title: ['Folding bicycle by sea, 16 days', '海运折叠脚踏车，16 天到家'],
    text: [
      'Ordered on a Monday, in the warehouse on Thursday, at my door sixteen days later. It came in its own box, with air only in one tyre.',
      '周一下单，周四到仓，十六天后送到家门口。原箱到达，只有一个轮胎没气。',
    ],
    keywords: [
      ['bicycle', '脚踏车'],
      ['seafreight', '海运'],
    ],
    type: 'share',
    hues: [95, 140],
    hours: 96,
    views: 12840,
    likes: 402,
  },
  {
    id: 28,
    by: 201003,
    title: ['Five words that find better shops', '五个关键词，帮你找到好店'],
    text: [
      'Add 旗舰店 for a brand’s own shop, 包邮 for free delivery to the warehouse, 现货 for goods in stock, 加厚 for thicker, and 实拍 for real photos. That is all I ever type.',
      '搜索时加上：旗舰店、包邮、现货、加厚、实拍。我就靠这五个词。',
    ],
    keywords: [['tips', '小技巧']],
    type: 'article',
    hues: [],
    hours: 170,
    views: 3100,
    likes: 77,
  },
]

const classics: Text = ['classics', '老文章']

/** Of whoever has been here for long. */
export const ownPostSeeds: Omit<PostSeed, 'by'>[] = [
  {
    id: 27,
    title: ['Kitchen knives: declare them, and they arrive', '厨房刀具：如实申报就能寄'],
    text: [
      'They count as sensitive goods and go by sea. Mine took three weeks and came well wrapped.',
      '刀具属于敏感货，要走海运。我的三个星期到，包得很好。',
    ],
    keywords: [['kitchen', '厨房']],
    type: 'share',
    hues: [205, 10],
    hours: 200,
    views: 1860,
    likes: 41,
    income: '18.60',
    comments: [
      {
        by: 201005,
        text: ['Good to know, thank you.', '学到了，谢谢。'],
        hours: 150,
        likes: 1,
      },
    ],
  },
  {
    id: 26,
    title: ['Look at this', '看看这个'],
    text: ['New in the shop!', '店里新到！'],
    keywords: [],
    type: 'share',
    hues: [55],
    hours: 320,
    views: 12,
    likes: 0,
    rejected: 'irrelevance_img',
  },
  {
    id: 7,
    // From the days of the old editor.
    title: ['Packing list <2019>', '打包清单 <2019>'],
    text: [
      '<b>Before you order</b>\n1. 量尺寸\n2. Weigh it\n\n<i>Then</i> ask the shop: 包邮吗？',
      '<b>下单前</b>\n1. 量尺寸\n2. 称重量\n\n<i>然后</i>问店家：包邮吗？',
    ],
    keywords: [classics],
    type: 'article',
    hues: [],
    hours: 9000,
    views: 45210,
    likes: 980,
    income: '90.42',
  },
  ...Array.from({ length: 12 }, (_, nth): Omit<PostSeed, 'by'> => ({
    id: 100 - nth,
    title: [`Unboxing no. ${12 - nth}`, `开箱第 ${12 - nth} 期`],
    text: [
      'Everything from this month’s shipment, with weights and prices.',
      '这个月的集运好物，附重量和价格。',
    ],
    keywords: [['unboxing', '开箱']],
    type: 'share',
    hues: [nth * 3 + 1, nth * 3 + 5],
    hours: 900 + nth * 720,
    views: 310 + nth * 83,
    likes: 12 + nth * 3,
    income: ((310 + nth * 83) * 0.002).toFixed(2),
  })),
]
