/*
 * Holds the help texts in English and Chinese and serves them in the caller's language, by
 * category. The category list can be searched by name, and one category is returned with its
 * questions. Question ids aren't stored but worked out in allFaqs from the category and the
 * position. A separate route takes suggestions and names the fields that are missing.
 */
import { type Context, Hono } from 'hono'
import { webSite } from './feeds'
import { refuseFields, say, sent, signedIn } from './state'

/**
 * English has to come first, because the pair is spread into say as its second and third argument.
 */
type Texts = [english: string, chinese: string]

/**
 * A question's id is its category's id times 100 plus its position, counted from 1: the second one
 * under category 3 is 302. Putting a question in the middle therefore shifts the ids after it,
 * while adding one at the end of a category changes no other id. A category has room for 100
 * questions before its ids run into those of the next.
 */
const categories: { id: number; name: Texts; faqs: [question: Texts, answer: Texts][] }[] = [
  {
    id: 1,
    name: ['Shipping', '运输'],
    faqs: [
      [
        ['How long does sea freight take?', '海运需要多久？'],
        [
          `<p>Economy sea freight arrives <b>14 to 21 days</b> after it was paid. <a href="${webSite}/help-center/shipping/sea-freight-charges">See the charges</a></p>`,
          `<p>经济海运付款后 <b>14 至 21 天</b> 送达。<a href="${webSite}/help-center/shipping/sea-freight-charges">查看运费</a></p>`,
        ],
      ],
      [
        ['Can I change the address after I have paid?', '付款后可以更改地址吗？'],
        [
          '<p>Yes, until the shipment is dispatched: open it and choose “Change Address”.</p>',
          '<p>运单发出前可以：打开运单并选择“更改地址”。</p>',
        ],
      ],
      [
        ['What does the volumetric weight mean?', '什么是体积重？'],
        [
          '<p>Large, light parcels are charged by their size: length × width × height (cm) ÷ 6000.</p>',
          '<p>体积大而轻的包裹按体积计费：长 × 宽 × 高（厘米）÷ 6000。</p>',
        ],
      ],
    ],
  },
  {
    id: 2,
    name: ['Promotions', '优惠'],
    faqs: [
      [
        ['Where do I find my coupons?', '在哪里查看优惠券？'],
        [
          '<p>Profile › Coupon. One coupon can be used for each shipment.</p>',
          '<p>我的 › 优惠券。每张运单可用一张。</p>',
        ],
      ],
    ],
  },
  {
    id: 3,
    name: ['Parcels', '包裹'],
    faqs: [
      [
        ['How long are parcels kept free of charge?', '包裹可免费存放多久？'],
        ['<p>For 30 days from their arrival.</p>', '<p>自到仓起 30 天。</p>'],
      ],
      [
        ['My parcel has arrived, but isn’t in my list', '包裹已到仓，但列表中没有'],
        [
          '<p>Search for its tracking number. If it has no owner yet, you can claim it.</p>',
          '<p>请搜索快递单号。若包裹尚未认领，您可以认领。</p>',
        ],
      ],
    ],
  },
  {
    id: 4,
    name: ['After-sales service', '售后服务'],
    faqs: [
      [
        ['Something arrived broken. What now?', '收到的物品损坏了怎么办？'],
        [
          '<p>Send us photos within seven days: open the shipment and choose “Apply After Sales”.</p>',
          '<p>请在七天内提交照片：打开运单并选择“申请售后”。</p>',
        ],
      ],
    ],
  },
  {
    id: 5,
    name: ['Payment', '付款'],
    faqs: [
      [
        ['Which payment methods are there?', '有哪些付款方式？'],
        [
          '<p>E-wallets, FPX, cards, bank transfer and your Lumora wallet.</p>',
          '<p>电子钱包、FPX、银行卡、银行转账和 Lumora 钱包。</p>',
        ],
      ],
    ],
  },
  {
    id: 6,
    name: ['Taobao', '淘宝'],
    faqs: [
      [
        ['Which address do I enter on Taobao?', '在淘宝填写哪个地址？'],
        [
          '<p>Your warehouse address, with your member number behind the name.</p>',
          '<p>您的仓库地址，姓名后加会员编号。</p>',
        ],
      ],
    ],
  },
]

/** Every question with its answer, in the caller's language. */
export const allFaqs = (c: Context) =>
  categories.flatMap(({ id: category_id, faqs }) =>
    faqs.map(([question, answer], nth) => ({
      id: category_id * 100 + nth + 1,
      category_id,
      question: say(c, ...question),
      answer: say(c, ...answer),
    })),
  )

export const faqCalls = new Hono()

faqCalls.get('/faqs', signedIn, (c) => {
  // Without a search the text is empty, which every name includes, so all categories are returned.
  const search = (c.req.query('search') ?? '').toLowerCase()
  // Translated before the search, so the text is compared with the name that the member sees:
  // "pay" finds Payment in English, but not 付款.
  const faqcats = categories.map(({ id, name }) => ({ id, name: say(c, ...name) }))
  // Only the names of categories are searched, not their questions or answers.
  return c.json({ faqcats: faqcats.filter(({ name }) => name.toLowerCase().includes(search)) })
})

// The pattern admits digits only, so other text after /faqs/ doesn't reach this handler.
faqCalls.get('/faqs/:id{\\d+}', signedIn, (c) => {
  const category = categories.find(({ id }) => id === Number(c.req.param('id')))
  if (!category) return c.json({ message: 'Not found.' }, 404)
  // The questions are taken from the full list and then filtered, so they have the same ids here
  // as wherever else allFaqs is used.
  return c.json({
    faqcat: { id: category.id, name: say(c, ...category.name) },
    faqs: allFaqs(c).filter(({ category_id }) => category_id === category.id),
  })
})

faqCalls.post('/suggestion-box', signedIn, async (c) => {
  const { title, subtitle, content } = await sent<Record<string, string>>(c)
  // The object is built anew with these three names, so that a field the client left out still has
  // an entry, with the value undefined, and is reported. Taking the entries of the sent form would
  // miss it.
  const missing = Object.entries({ title, subtitle, content }).filter(([, value]) => !value)
  const text = say(c, 'This field is required.', '此栏必填。')
  // Each missing field gets the same text, wrapped in a list as in the other forms' errors.
  return missing.length
    ? refuseFields(c, Object.fromEntries(missing.map(([field]) => [field, [text]])))
    : c.json({ success: true })
})
