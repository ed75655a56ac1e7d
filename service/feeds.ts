import type { Context } from 'hono'
import { labelsFor, noticesFor } from './articles/notices'
import { picture } from './picture'
import { say } from './state'
import { webSite } from './web-site'

export { webSite }

const day = (daysAgo: number) => new Date(Date.now() - daysAgo * 86_400_000).toISOString().slice(0, 10)

/** By article: a doorstep, a shelf. */
const pictures: Record<number, number> = { 4: 21, 5: 27 }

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
  return {
    labels: labelsFor(c),
    notices: noticesFor(c).slice(0, 3),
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
