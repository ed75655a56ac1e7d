import type { Context } from 'hono'
import { picture } from './picture'
import { say } from './state'

export const webSite = 'https://www.lumora.example'

const day = (daysAgo: number) => new Date(Date.now() - daysAgo * 86_400_000).toISOString().slice(0, 10)

/** By article: the warehouse, a ship, parcels, a doorstep, a shelf again. */
const pictures: Record<number, number> = { 1: 60, 2: 41, 3: 2, 4: 21, 5: 27 }

/** What the service publishes for everybody, newest first. */
export function feeds(c: Context) {
  const article = (
    id: number,
    category_handle: string,
    handle: string,
    title: string,
    meta_description: string,
  ) => ({
    id,
    category_handle,
    handle,
    title,
    meta_description,
    img: picture(pictures[id]!, '', 640, 400),
    image_url: picture(pictures[id]!),
    url: `${webSite}/${category_handle}/${handle}`,
    total_view: 4200 - id * 310,
    published_at: `${day(id * 4)} 10:00:00`,
    is_current_month: day(id * 4).slice(0, 7) === day(0).slice(0, 7),
  })
  const labels = {
    all: say(c, 'All', '全部'),
    notice: say(c, 'Notice', '公告'),
    promotion: say(c, 'Promotion', '优惠'),
    holiday: say(c, 'Holiday', '假期'),
    features: say(c, 'New features', '新功能'),
    news: say(c, 'News', '资讯'),
  }
  return {
    labels,
    notices: [
      {
        ...article(
          1,
          'notices',
          'warehouse-hours',
          say(c, 'Warehouse hours this month', '本月仓库营业时间'),
          say(c, 'Parcels arriving on Sunday are registered on Monday.', '周日到仓的包裹将于周一登记。'),
        ),
        label: labels.notice,
      },
      {
        ...article(
          2,
          'notices',
          'sea-freight-sale',
          say(c, '10% off sea freight', '海运九折优惠'),
          say(
            c,
            'For every shipment above 10 kg that is submitted this week.',
            '本周提交的 10 公斤以上货运均可享受。',
          ),
        ),
        label: labels.promotion,
      },
      {
        ...article(
          3,
          'notices',
          'wooden-frame',
          say(c, 'A wooden frame for fragile parcels', '易碎包裹可加木架'),
          say(c, 'Order it in the parcel before you submit the shipment.', '提交货运前可在包裹内申请。'),
        ),
        label: labels.features,
      },
    ],
    videos: [
      article(
        4,
        'video',
        'first-shipment',
        say(c, 'Your first shipment in three minutes', '三分钟学会第一次集运'),
        say(c, 'From the warehouse address to your door.', '从仓库地址到送货上门。'),
      ),
      article(
        5,
        'video',
        'inside-the-warehouse',
        say(c, 'A day inside the warehouse', '仓库的一天'),
        say(c, 'See how your parcels are weighed, packed and sent.', '看看包裹如何称重、打包和寄出。'),
      ),
    ],
    reviews: [
      {
        id: 82,
        images: [{ url: picture(20) }],
        avatar: '',
        gender: 'F',
        review: say(c, 'Well packed, and two days earlier than promised.', '包装很好，比预计早到两天。'),
      },
      {
        id: 81,
        images: [{ url: picture(265) }],
        avatar: '',
        gender: 'M',
        review: say(
          c,
          'Customer service found my missing parcel within the hour.',
          '客服一小时内就找到了我丢失的包裹。',
        ),
      },
      {
        id: 80,
        images: [],
        avatar: '',
        gender: 'F',
        review: say(c, 'Sea freight is slow but very fair for furniture.', '海运虽慢，但运家具很划算。'),
      },
    ],
  }
}
