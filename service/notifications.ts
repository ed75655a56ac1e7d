/*
 * Lists a member's notifications in pages of 15, newest first, and sets the unread count to zero.
 * They are kept in both languages with an age in hours; language and time are settled only when a
 * page is answered. As the age is fixed and counted back from now, the list looks equally fresh on
 * any day.
 */
import { Hono } from 'hono'
import type { Notification } from '../src/records/notification'
import { isDemo } from './demo'
import { pageOf } from './rewards/pages'
import { perMember, say, type SignedIn, signedIn } from './state'

/**
 * The order is the one in which `say` takes the texts after the context, so a pair can be spread
 * into the call.
 */
type Text = [english: string, chinese: string]

interface KnownNotification extends Pick<Notification, 'link' | 'color' | 'icon'> {
  text: Text
  remark?: Text
  /** Hours since it happened. */
  hours: number
}

/** What every member has been told. */
const first: KnownNotification[] = [
  {
    link: '/posts/31',
    color: 'info',
    icon: 'fas fa-comment',
    text: [
      'New in the community: <b>My desk setup, all from one shipment</b>',
      '社区新文章：<b>我的书桌改造，一次集运搞定</b>',
    ],
    hours: 20,
  },
  {
    link: '/warehouse',
    color: 'primary',
    icon: 'fas fa-warehouse',
    text: ['Welcome! Your warehouse address in China is ready.', '欢迎加入！你的中国仓库地址已准备好。'],
    remark: [
      'How it works: <a href="https://www.lumora.example/articles/membership/tutorial-add-parcels-app">three steps to your first shipment</a>',
      '怎么用：<a href="https://www.lumora.example/articles/membership/tutorial-add-parcels-app">三步完成第一次集运</a>',
    ],
    hours: 26,
  },
  {
    color: 'warning',
    icon: 'fas fa-bullhorn',
    text: [
      'The warehouse is closed on Sunday. Parcels that arrive are registered on Monday.',
      '仓库周日休息，当天到仓的包裹将于周一登记。',
    ],
    hours: 30,
  },
]

/** Told again and again while a member uses the service. */
const everyday = (number: number): KnownNotification[] => [
  {
    link: '/parcels?status=received',
    color: 'success',
    icon: 'fas fa-box',
    text: [
      `Parcel <b>SF13${20_450_117 + number * 7919}</b> has arrived at the warehouse.`,
      `包裹 <b>SF13${20_450_117 + number * 7919}</b> 已到仓。`,
    ],
    remark: [
      `${(0.4 + number * 0.3).toFixed(2)} kg, shelf B${number}`,
      `${(0.4 + number * 0.3).toFixed(2)} 公斤，货架 B${number}`,
    ],
    hours: 0,
  },
  {
    link: '/shipments',
    color: 'primary',
    icon: 'fas fa-truck-fast',
    text: [
      `Shipment <b>LS${240_310 + number}</b> is on its way to you.`,
      `货运 <b>LS${240_310 + number}</b> 正在派送。`,
    ],
    hours: 0,
  },
  {
    link: number % 2 ? '/posts/27' : '/posts/30',
    color: 'info',
    icon: 'fas fa-heart',
    text: ['Somebody liked your comment.', '有人赞了你的评论。'],
    hours: 0,
  },
  {
    color: 'danger',
    icon: 'fas fa-circle-exclamation',
    text: ['Free storage ends in three days for one of your parcels.', '你有一个包裹的免费仓储还剩三天。'],
    hours: 0,
  },
]

const rejected: KnownNotification = {
  link: '/posts/26',
  color: 'danger',
  icon: 'fas fa-triangle-exclamation',
  text: ['Your post <b>Look at this</b> has been taken down.', '你的文章 <b>看看这个</b> 已被下架。'],
  hours: 8,
}

const notificationsOf = perMember((member) => {
  // These members all share the one array, so nothing may change it in place.
  if (!isDemo(member)) return first
  // Nine rounds of four give 36 entries. Their `hours: 0` only fills the field and is replaced
  // below by 34, 45, 56 and so on up to 419, which keeps them behind the 30 hours of the last
  // entry in `first`.
  const earlier = Array.from({ length: 9 }, (_, number) => everyday(number)).flat()
  return [rejected, ...first, ...earlier.map((one, index) => ({ ...one, hours: 34 + index * 11 }))]
})

/**
 * The Swedish locale writes year, month and day before the time, and 16 characters leave off the
 * seconds.
 */
const told = (hours: number) => new Date(Date.now() - hours * 3_600_000).toLocaleString('sv').slice(0, 16)

export const notificationCalls = new Hono<SignedIn>()

/** Whoever reads the first page has read them all. */
notificationCalls.get('/', signedIn, (c) => {
  // Any text in `post_only` turns the filter on, even "0"; entries without a link then drop out.
  const isWanted = ({ link }: KnownNotification) => !c.req.query('post_only') || link?.includes('/posts/')
  const all = notificationsOf(c.var.member.id).filter(isWanted)
  const { rows, ...ends } = pageOf(all, c.req.query('page'), 15)
  c.var.member.unread_notifications_count = 0
  // The language pairs and `hours` are taken out, so they do not reach the client. A missing
  // remark stays undefined, which JSON leaves out.
  return c.json({
    notifications: rows.map(({ text, remark, hours, ...notification }) => ({
      ...notification,
      text: say(c, ...text),
      remark: remark && say(c, ...remark),
      time: told(hours),
    })),
    ...ends,
  })
})
