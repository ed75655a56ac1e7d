/*
 * Supplies the notices: a few written by hand, followed by a set that is generated for each recent
 * month from templates. The combined list is built once, when the module loads, and numbered in
 * that order. Language stays open until describeNotice picks it for a request. Dates are kept as a
 * number of days ago and become calendar dates in describeNotice too, so they are counted from the
 * moment of the request.
 */
import type { Context } from 'hono'
import type { Article } from '../../src/records/article'
import { picture } from '../picture'
import { say } from '../state'
import { webSite } from '../web-site'

type Label = 'notice' | 'promotion' | 'holiday' | 'features' | 'news'

/**
 * The key 'all' is not a Label, so no notice can carry it; the other keys match Label one for one,
 * which lets describeNotice index by a notice's label.
 */
export const labelsFor = (c: Context) => ({
  all: say(c, 'All', '全部'),
  notice: say(c, 'Notice', '公告'),
  promotion: say(c, 'Promotion', '优惠'),
  holiday: say(c, 'Holiday', '假期'),
  features: say(c, 'New features', '新功能'),
  news: say(c, 'News', '资讯'),
})

export interface Notice {
  id: number
  handle: string
  label: Label
  /** In English and in Chinese. */
  title: [string, string]
  summary: [string, string]
  picture: number
  daysAgo: number
}

const latest: Omit<Notice, 'id'>[] = [
  {
    handle: 'warehouse-hours',
    label: 'notice',
    title: ['Warehouse hours this month', '本月仓库营业时间'],
    summary: ['Parcels arriving on Sunday are registered on Monday.', '周日到仓的包裹将于周一登记。'],
    picture: 60,
    daysAgo: 0,
  },
  {
    handle: 'sea-freight-sale',
    label: 'promotion',
    title: ['10% off sea freight', '海运九折优惠'],
    summary: [
      'For every shipment above 10 kg that is submitted this week.',
      '本周提交的 10 公斤以上货运均可享受。',
    ],
    picture: 41,
    daysAgo: 1,
  },
  {
    handle: 'wooden-frame',
    label: 'features',
    title: ['A wooden frame for fragile parcels', '易碎包裹可加木架'],
    summary: ['Order it in the parcel before you submit the shipment.', '提交货运前可在包裹内申请。'],
    picture: 2,
    daysAgo: 2,
  },
  {
    handle: 'member-day',
    label: 'promotion',
    title: ['Member Day: a survey, a package and a red packet', '会员日：问卷、配套与红包'],
    summary: [
      'Tell us what you think, ship for less, and open your red packet.',
      '填写问卷、享受运费配套，还有红包等你拆。',
    ],
    picture: 12,
    daysAgo: 3,
  },
  {
    handle: 'lumora-pro',
    label: 'features',
    title: ['Lumora Pro: what you get', 'Lumora Pro 会员权益'],
    summary: ['Benefits, prices and terms of the paid membership.', '付费会员的权益、价格与条款。'],
    picture: 27,
    daysAgo: 4,
  },
  {
    handle: 'charity-donation',
    label: 'notice',
    title: ['Charity donation: where your ringgit goes', '慈善捐款：你的善款去了哪里'],
    summary: [
      'What members give with a shipment reaches a charity whole, every month.',
      '会员随运单捐出的每一分钱，每月全数交给慈善机构。',
    ],
    picture: 12,
    daysAgo: 5,
  },
]

/**
 * Indexed by Date's getMonth, which counts from 0, so January has to stay first. The Chinese
 * titles bring their own 月 after the placeholder and need just the number.
 */
const months = [
  ['January', '1'],
  ['February', '2'],
  ['March', '3'],
  ['April', '4'],
  ['May', '5'],
  ['June', '6'],
  ['July', '7'],
  ['August', '8'],
  ['September', '9'],
  ['October', '10'],
  ['November', '11'],
  ['December', '12'],
] as const

/** What comes back month after month. */
const regular: Record<Label, { title: [string, string]; summary: [string, string]; picture: number }> = {
  notice: {
    title: ['Sailing dates in {month}', '{month}月船期'],
    summary: [
      'Closing days for West and East Malaysia, and for Singapore.',
      '西马、东马与新加坡的截货日期。',
    ],
    picture: 41,
  },
  promotion: {
    title: ['Coupons for {month}', '{month}月优惠券'],
    summary: ['Up to RM 20 off air and sea freight while they last.', '空运与海运最高减免 RM 20，送完即止。'],
    picture: 35,
  },
  holiday: {
    title: ['Public holidays in {month}', '{month}月公共假期安排'],
    summary: ['When the warehouse, the drivers and customer service rest.', '仓库、司机与客服的休息时间。'],
    picture: 21,
  },
  features: {
    title: ['New in the app in {month}', '{month}月 App 更新'],
    summary: ['Small things that make shipping easier.', '让集运更轻松的小改进。'],
    picture: 27,
  },
  news: {
    title: ['{month} in the warehouse', '{month}月仓库日志'],
    summary: [
      'How many parcels came through, and who carried them.',
      '这个月来了多少包裹，又是谁把它们送走。',
    ],
    picture: 60,
  },
}

/**
 * Counts the current month as well, so the oldest set is from 13 months ago. With five labels this
 * makes 70 notices.
 */
const MONTHS_BACK = 14

function regularNotices(): Omit<Notice, 'id'>[] {
  const today = new Date()
  return Array.from({ length: MONTHS_BACK }, (_, back) => {
    // A month below 0 rolls back into the year before: in March, index 2, four months back is -2,
    // which Date reads as November of last year. Day 1 exists in every month, so no date spills
    // over into the next.
    const day = new Date(today.getFullYear(), today.getMonth() - back, 1)
    const [english, chinese] = months[day.getMonth()]!
    const daysAgo = Math.floor((today.getTime() - day.getTime()) / 86_400_000)
    // replace with a string changes the first match alone, so a title can hold one {month}.
    // Summaries don't pass through here and would show a placeholder as it is.
    const inMonth = ([en, zh]: [string, string]): [string, string] => [
      en.replace('{month}', english),
      zh.replace('{month}', chinese),
    ]
    // Year and month keep the handles apart from one set to the next, as in 'holiday-2024-11'. The
    // cast is needed because Object.entries types its keys as plain strings.
    return Object.entries(regular).map(([label, { title, summary, picture }]) => ({
      handle: `${label}-${day.getFullYear()}-${day.getMonth() + 1}`,
      label: label as Label,
      title: inMonth(title),
      summary,
      picture,
      daysAgo,
    }))
  }).flat()
}

/** The latest first. */
export const notices: Notice[] = [...latest, ...regularNotices()].map((notice, index) => ({
  id: index + 1,
  ...notice,
}))

/**
 * The Swedish locale writes dates as YYYY-MM-DD, so the first seven characters are the year and
 * month that is_current_month compares.
 */
const day = (daysAgo: number) => new Date(Date.now() - daysAgo * 86_400_000).toLocaleDateString('sv')

/**
 * The views fall by 31 with each id and stay positive: 76 notices end at 4200 - 2356 = 1844. A
 * list beyond 135 entries would go below zero.
 */
export function describeNotice(c: Context, notice: Notice): Article {
  const { id, handle, label, title, summary, daysAgo } = notice
  return {
    id,
    category_handle: 'notices',
    handle,
    label: labelsFor(c)[label],
    title: say(c, ...title),
    meta_description: say(c, ...summary),
    img: picture(notice.picture, '', 640, 400),
    image_url: picture(notice.picture),
    url: `${webSite}/notices/${handle}`,
    total_view: 4200 - id * 31,
    published_at: `${day(daysAgo)} 10:00:00`,
    is_current_month: day(daysAgo).slice(0, 7) === day(0).slice(0, 7),
  }
}

export const noticesFor = (c: Context) => notices.slice(0, 3).map((notice) => describeNotice(c, notice))
