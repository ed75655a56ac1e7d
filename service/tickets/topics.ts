/*
 * Holds the enquiry topics for each type of record, in both languages, and hands them out in two
 * forms. `topicsOf` turns a type's table into a list with the code inside each entry, which the
 * seeding uses to write questions and answers. `topicNames` builds on that list and keeps only the
 * names, in the language of the request. The codes also end up in ticket titles such as
 * `ticket.parcel.1`, so giving a topic another number changes what a title refers to.
 */
import type { Context } from 'hono'
import type { SubjectType } from '../../src/records/ticket'
import { say } from '../state'

/**
 * The order matters: `say` gets the two texts by position, so a swapped pair would still compile
 * and show each reader the other language. Such a pair also fits a message's `Text`, which is how
 * questions and answers go into a conversation untranslated and get their language only when
 * somebody reads them.
 */
type Texts = [english: string, chinese: string]

/**
 * The code is not a field here but the key in the table, so it can't occur twice within one type.
 * The same code means different things for different types: 2 is the shipping method for a
 * shipment and the courier company for a parcel.
 */
interface Topic {
  name: Texts
  /**
   * Becomes the member's first message as it stands, without passing through `asHtml`, so a `<` or
   * `&` meant as text has to be written as an entity. It is also what a row of the list shows,
   * there without its tags.
   */
  question: Texts
  /**
   * Becomes the staff's message half an hour after the question, markup included: `<b>volume</b>`
   * stays a tag in the chat. A seeded ticket that is still `opened` leaves it out, and so does the
   * newest one, whose messages are all replaced.
   */
  answer: Texts
}

/** What members ask about each topic, and what they are told. */
const topics: Record<SubjectType, Record<number, Topic>> = {
  shipment: {
    1: {
      name: ['Shipping fee details', '运费明细'],
      question: ['Why is the fee higher than the calculator said?', '为什么运费比计算器算的高？'],
      answer: [
        'The calculator goes by weight. Your box is light but large, so its <b>volume</b> was charged.',
        '计算器按重量估算。你的箱子轻但体积大，因此按<b>体积重</b>收费。',
      ],
    },
    2: {
      name: ['Change the shipping method', '更改运输方式'],
      question: ['Can this go by sea instead of by air?', '这票可以改走海运吗？'],
      answer: [
        'Yes, it is not packed yet. I have changed it to sea freight.',
        '可以，还没打包。我已帮你改为海运。',
      ],
    },
    3: {
      name: ['Change the delivery address', '更改收货地址'],
      question: ['I am moving next week. Please send it to my new address.', '我下周搬家，请寄到新地址。'],
      answer: ['Done. The courier will call before coming.', '已更改，快递员派送前会先致电。'],
    },
    4: {
      name: ['Packing time', '打包时间'],
      question: ['When will it be packed?', '什么时候会打包？'],
      answer: ['Tomorrow before noon. You will get a notification.', '明天中午前，届时会通知你。'],
    },
    5: {
      name: ['Discounts and coupons', '折扣和优惠券'],
      question: ['My coupon was not taken off.', '优惠券没有扣减。'],
      answer: [
        'It needs at least 5 kg. It is back in your account.',
        '需满 5 公斤才能使用，优惠券已退回账户。',
      ],
    },
    6: {
      name: ['Delivery', '派送问题'],
      question: ['The tracking has not moved for four days. Is it lost?', '物流四天没有更新，是不是丢了？'],
      answer: [
        'It is waiting for customs in Port Klang and should move on by Friday.',
        '包裹正在巴生港等待清关，预计周五前会更新。',
      ],
    },
    7: {
      name: ['Service information', '服务信息'],
      question: ['What does reinforced packing include?', '加固打包包括什么？'],
      answer: ['Corner guards, bubble film and a second carton.', '护角、气泡膜和外加纸箱。'],
    },
    8: {
      name: ['Complaint', '投诉'],
      question: [
        'One box arrived wet and the shoes inside are stained.',
        '有一箱送到时是湿的，里面的鞋子染色了。',
      ],
      answer: [
        'I am sorry. Please send photos of the box and the shoes, and I will start your claim.',
        '非常抱歉。请提供箱子和鞋子的照片，我会为你办理理赔。',
      ],
    },
    9: {
      name: ['Reviews', '评价'],
      question: ['Can I change my review?', '可以修改评价吗？'],
      answer: ['Within 30 days, on the shipment itself.', '30 天内可在运单内修改。'],
    },
    10: {
      name: ['Something else', '其他'],
      question: ['Can you combine this with my next shipment?', '可以和下一票合并吗？'],
      answer: ['Not any more, it has left the warehouse.', '已经出仓，无法合并。'],
    },
    12: {
      name: ['Collection', '自提'],
      question: ['Until when can I collect it?', '最晚什么时候可以自提？'],
      answer: ['For seven days, from 10 am to 7 pm.', '保留七天，早上 10 点至晚上 7 点。'],
    },
    13: {
      name: ['Share tracking', '分享物流'],
      question: ['My sister would like to follow it too.', '我妹妹也想查看物流。'],
      answer: ['Just share the tracking link with her.', '把物流链接分享给她即可。'],
    },
  },
  parcel: {
    1: {
      name: ['Track a parcel', '追踪包裹'],
      question: [
        'The seller says it was delivered on Monday, but it is not in my list.',
        '卖家说周一已签收，但列表里没有。',
      ],
      answer: [
        'Found it: one digit was missing in the number. It is yours now.',
        '找到了，单号少了一位，现已归到你的账户。',
      ],
    },
    2: {
      name: ['Courier company', '快递公司'],
      question: ['Which courier brought this parcel?', '这个包裹是哪家快递送的？'],
      answer: ['ZTO Express, signed for at 10:42.', '中通快递，10:42 签收。'],
    },
    3: {
      name: ['Normal or sensitive goods', '普货/敏感货'],
      question: ['Is a hair dryer sensitive goods?', '吹风机算敏感货吗？'],
      answer: ['Without a battery it goes as normal goods.', '不带电池按普货处理。'],
    },
    4: {
      name: ['Freight collect', '到付运费'],
      question: ['The courier wants 18 yuan on delivery.', '快递要收 18 元到付。'],
      answer: ['We paid it and added it to your parcel.', '我们已垫付并加到包裹费用中。'],
    },
    5: {
      name: ['Complaint', '投诉'],
      question: ['The outer box looks crushed in the photo.', '照片里外箱被压坏了。'],
      answer: [
        'The goods inside are fine, see the photos. We repacked them.',
        '货物完好，请看照片，我们已重新包装。',
      ],
    },
    6: {
      name: ['Something else', '其他'],
      question: ['Can you keep it two weeks longer?', '可以多存放两周吗？'],
      answer: ['Yes, the first 60 days are free.', '可以，前 60 天免费。'],
    },
    7: {
      name: ['Parcel details', '包裹详情'],
      question: ['Could you measure it again, please?', '可以重新测量一下吗？'],
      answer: ['It is 42 × 30 × 18 cm. I have corrected it.', '尺寸是 42 × 30 × 18 厘米，已更正。'],
    },
    8: {
      name: ['Fragile goods', '易碎品'],
      question: ['There is a vase inside. Please be careful!', '里面有花瓶，请小心！'],
      answer: [
        'We marked it fragile. A wooden frame makes it safer still.',
        '已贴易碎标签，建议加木架更安全。',
      ],
    },
  },
  order: {
    1: {
      name: ['Shipping fee details', '运费明细'],
      question: ['Is the freight inside China included?', '包含中国境内运费吗？'],
      answer: ['Yes, it is the second line of your order.', '包含，在订单的第二行。'],
    },
    2: {
      name: ['Estimated arrival', '预计收货日期'],
      question: ['When will my order arrive?', '订单什么时候到？'],
      answer: ['By sea it takes about three weeks from today.', '海运从今天起约三周。'],
    },
    3: {
      name: ['Address', '地址信息'],
      question: ['I chose my old address by mistake.', '我误选了旧地址。'],
      answer: ['Corrected, it was not on its way yet.', '已更正，还未发出。'],
    },
    4: {
      name: ['Complaint', '投诉'],
      question: ['The colour is not the one I ordered.', '颜色和我下单的不一样。'],
      answer: ['The seller will send the right one, at no cost to you.', '卖家会免费补寄正确的颜色。'],
    },
    5: {
      name: ['Something else', '其他'],
      question: ['Can I add one more piece?', '可以再加一件吗？'],
      answer: ['Please place a second order; we will ship them together.', '请再下一单，我们会一起寄出。'],
    },
    6: {
      name: ['Order details', '订单详情'],
      question: ['Which size did I order?', '我买的是什么尺码？'],
      answer: ['Size M, in dark green.', 'M 码，墨绿色。'],
    },
  },
}

/**
 * Object keys are strings, so the code is turned back into a number, which the seeding compares
 * with 13. Whole-number keys come in ascending order however the table is written. Place and code
 * are not the same: shipments have no 11, so code 12 stands at index 10. The seeding picks by
 * place and by the length of the list, so a topic added below 13 changes which ones the seeded
 * tickets get.
 */
export const topicsOf = (type: SubjectType) =>
  Object.entries(topics[type]).map(([code, topic]) => ({ code: Number(code), ...topic }))

/** By code, in the member's language. */
export const topicNames = (c: Context, type: SubjectType) =>
  Object.fromEntries(topicsOf(type).map(({ code, name }) => [code, say(c, ...name)]))
