/*
 * Holds the reviews by others that the store starts from, in English and Chinese. Three are
 * written out in full, one of them with an official answer and a talk; the rest are short rows
 * that the map at the end fills up with an id, an age and likes. Ages are in hours before the
 * store reads them, so the reviews do not grow old with the code.
 */
import type { Text } from '../posts/seed'

/**
 * Keep replies one level deep: the store would build deeper ones, but liking, reporting and
 * counting look no further than that.
 */
interface Line {
  by: number
  text: Text
  hours: number
  likes?: number
  replies?: Line[]
}

export interface ReviewSeed {
  /**
   * Must be unique, as look-ups take the first match, and below 1000, or the dashboard strip
   * leaves the review out.
   */
  id: number
  /**
   * The key under which the store finds the writer's name and picture.
   */
  by: number
  rating: 1 | 2 | 3
  text: Text
  /** Its pictures, by their number. */
  photos: number[]
  hours: number
  likes: number
  /** The service's own answer. */
  official?: Text
  comments?: Line[]
}

type Short = [by: number, rating: 1 | 2 | 3, photos: number[], text: Text]

/**
 * The place in this list decides the rest: the first row gets id 79, 70 hours and 0 likes, the
 * second 78, 96 hours and 5 likes. The fifth has 20 % 17 = 3 likes, and the twelfth ends at id 68.
 * A row put in the middle shifts those after it.
 */
const short: Short[] = [
  [201003, 3, [3, 9], ['Eleven parcels in one box, and nothing rattled.', '十一个包裹装一箱，一点都不晃。']],
  [201002, 2, [12], ['Good, though the driver called twice.', '不错，就是司机打了两次电话。']],
  [201001, 3, [], ['Third shipment this year, same care as the first.', '今年第三次集运，一如既往地用心。']],
  [
    201004,
    3,
    [8, 14, 21],
    ['The bicycle came with its bell intact. Photos attached!', '脚踏车连车铃都好好的，附图！'],
  ],
  [201005, 1, [17], ['Five days late over the holidays.', '过节期间晚了五天。']],
  [201002, 3, [5], ['Wooden frame well worth the money.', '木架真的值得加。']],
  [201001, 2, [30], ['Box a little dented, cups all whole.', '箱子有点瘪，杯子都没事。']],
  [201003, 3, [], ['From the warehouse to my door in six days by air.', '空运六天到家。']],
  [201005, 3, [26, 2], ['My plants have a home now.', '我的植物终于有家了。']],
  [201004, 2, [11], ['Tracking was a day behind, the parcel was not.', '物流信息慢一天，包裹没慢。']],
  [201001, 3, [7], ['They asked before they opened my parcel.', '拆包前先问过我，很放心。']],
  [201002, 3, [19], ['Cheaper than I had reckoned.', '比我预计的便宜。']],
]

/** The newest first. */
export const reviewSeeds: ReviewSeed[] = [
  {
    id: 82,
    by: 201005,
    rating: 3,
    text: ['Well packed, and two days earlier than promised.', '包装很好，比预计早到两天。'],
    photos: [20, 4],
    hours: 5,
    likes: 12,
    official: [
      'Thank you! We have told the packing team, who are blushing now.',
      '谢谢你的好评！已转告打包组，他们脸都红了。',
    ],
    comments: [
      {
        by: 201002,
        text: ['Was that by air or by sea?', '是空运还是海运？'],
        hours: 4,
        likes: 2,
        replies: [{ by: 201005, text: ['By sea, sixteen days.', '海运，十六天。'], hours: 3, likes: 1 }],
      },
      { by: 201001, text: ['Lovely lamp!', '台灯好漂亮！'], hours: 2 },
    ],
  },
  {
    id: 81,
    by: 201002,
    rating: 3,
    text: ['Customer service found my missing parcel within the hour.', '客服一小时内就找到了我丢失的包裹。'],
    photos: [25],
    hours: 29,
    likes: 1,
  },
  {
    id: 80,
    by: 201003,
    rating: 2,
    text: ['Sea freight is slow but very fair for furniture.', '海运虽慢，但运家具很划算。'],
    photos: [],
    hours: 47,
    likes: 0,
  },
  ...short.map(([by, rating, photos, text], nth) => ({
    ...{ id: 79 - nth, by, rating, photos, text },
    hours: 70 + nth * 26,
    likes: (nth * 5) % 17,
  })),
]
