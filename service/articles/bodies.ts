/*
 * Writes the HTML body of a notice in the language of the request. bodyOf chooses between two
 * pages of their own and a plain one, and say picks the language for each text separately, so
 * nothing can be built once and kept for all readers. The texts go into the markup as they are,
 * without escaping. The buttons and the red packet link carry data attributes and no script, so
 * the page that shows the body has to act on them.
 */
import type { Context } from 'hono'
import { picture } from '../picture'
import { say } from '../state'
import { webSite } from '../web-site'
import type { Notice } from './notices'

/**
 * The link comes without its leading slash, which is added here: 'member/survey/12' becomes
 * '/member/survey/12'. With type="button" a click does not submit a form that may lie around the
 * body.
 */
const button = (link: string, text: string) =>
  `<button type="button" class="btn btn-primary" data-ajax-modal="/${link}">${text}</button>`

/** One page that holds all that a notice can. */
const memberDay = (c: Context) => `
<p>${say(c, 'Thank you for shipping with us. Today is yours:', '感谢你一直以来的支持，今天属于你：')}</p>
<h2>${say(c, '1. Tell us what you think', '1. 告诉我们你的想法')}</h2>
<p>${say(c, 'Two minutes, four questions.', '两分钟，四道题。')}</p>
<p>${button('member/survey/12', say(c, 'Take the survey', '填写问卷'))}
${button('member/survey/13', say(c, 'Last year’s survey', '去年的问卷'))}
${button('member/survey/14', say(c, 'Spring survey', '春季问卷'))}</p>
<h2>${say(c, '2. Ship for less', '2. 运费更省')}</h2>
<p>${button('member/subscriptions/21', say(c, 'Sea freight package', '海运配套'))}
${button('member/subscriptions/22', say(c, 'Next month’s package', '下个月的配套'))}
${button('member/subscriptions/23', say(c, 'Last month’s package', '上个月的配套'))}
${button('member/subscriptions/24', say(c, 'Small package', '小配套'))}</p>
<h2>${say(c, '3. Open your red packet', '3. 拆开你的红包')}</h2>
<p><a href="#" data-get-angpao="1" class="btn btn-danger">${say(c, 'Open the red packet', '打开红包')}</a></p>
<p><img src="${picture(12, '', 640, 300)}" alt=""></p>
<p>${say(c, 'See also', '另见')} <a href="${webSite}/notices/sea-freight-sale">${say(c, '10% off sea freight', '海运九折优惠')}</a>
${say(c, 'and', '和')} <a href="https://www.example.org/customs">${say(c, 'the customs office', '海关网站')}</a>.</p>
<table class="table-remote-area"><tr><td>98000</td><td>Miri</td></tr></table>`

/**
 * Needs the request alone, for the language; nothing from the notice itself, such as its summary,
 * appears on this page.
 */
const pro = (c: Context) => `
<p>${say(c, 'Lumora Pro members pay less for every shipment.', 'Lumora Pro 会员每一票运费都更省。')}</p>
<ul>
<li>${say(c, 'Coupons for air and sea freight every month', '每月空运与海运优惠券')}</li>
<li>${say(c, 'Full compensation for a lost shipment', '运单丢失全额赔偿')}</li>
<li>${say(c, 'Deals of our partner merchants', '合作商家优惠')}</li>
</ul>
<h2>${say(c, 'Terms and Conditions', '条款与条件')}</h2>
<ol>
<li>${say(c, 'The subscription starts with the payment and ends by itself, unless it is paid by recurring card payment.', '订阅自付款起生效，到期自动结束；使用信用卡定期付款者除外。')}</li>
<li>${say(c, 'Unused coupons end with the month.', '未使用的优惠券于月底失效。')}</li>
<li>${say(c, 'A subscription that has begun is not refunded.', '已开始的订阅不予退款。')}</li>
</ol>`

/**
 * The summary holds the English and the Chinese text in this order and is spread into the last two
 * arguments of say. It becomes part of the HTML, so a sign such as < must be written there as an
 * entity.
 */
const plain = (c: Context, { summary }: Notice) => `
<p>${say(c, ...summary)}</p>
<p>${say(
  c,
  'Everything that reaches the warehouse before the closing time of a day is registered the same day. You find it among your parcels as soon as it is weighed.',
  '在截止时间前到仓的包裹当天登记，称重后即可在包裹列表中看到。',
)}</p>
<p>${say(c, 'Questions? Customer service answers from Monday to Saturday, 9 am to 6 pm.', '如有疑问，客服服务时间为周一至周六，上午 9 点至下午 6 点。')}</p>`

/**
 * The choice hangs on the exact handle. If a notice is renamed in the list but not here, no error
 * follows; it falls back to the plain page.
 */
export function bodyOf(c: Context, notice: Notice): string {
  if (notice.handle === 'member-day') return memberDay(c)
  return notice.handle === 'lumora-pro' ? pro(c) : plain(c, notice)
}
