/*
 * Answers which strips a screen has on top, looked up by the screen's name in the path. The table
 * is built within the call because `say` needs the request to choose the language of its texts.
 */
import { Hono } from 'hono'
import { webSite } from './feeds'
import { picture } from './picture'
import { say, signedIn } from './state'

export const noticeCalls = new Hono()

/** The strips on top of the screens; a screen without an entry has none. */
noticeCalls.get('/get-notifications/:screen', signedIn, (c) => {
  // The fields are optional because there are two kinds of strip: one with a picture, and one with
  // a colour and a text, with or without a link.
  const strips: Record<string, { image?: string; button_url?: string; color?: string; name?: string }[]> = {
    dashboard: [
      {
        image: picture(42, say(c, '10% off sea freight', '海运九折优惠'), 750, 200),
        button_url: `${webSite}/notices/sea-freight-sale`,
      },
    ],
    parcel: [
      {
        color: 'warning',
        name: say(c, 'Parcels are stored free of charge for 30 days.', '包裹可免费存放 30 天。'),
        button_url: `${webSite}/articles/parcel/storage`,
      },
    ],
    shipment: [
      { color: 'info', name: say(c, 'Air freight leaves every evening.', '空运每晚发出。'), button_url: '#' },
    ],
    local_shipment: [
      {
        color: 'info',
        name: say(c, 'Couriers come between 2 and 6 p.m.', '快递员在下午 2 点至 6 点上门取件。'),
      },
    ],
    ticket: [
      { color: 'info', name: say(c, 'We answer within one working day.', '我们会在一个工作日内回复。') },
    ],
  }
  return c.json({ notification_bars: strips[c.req.param('screen')] ?? [] })
})
