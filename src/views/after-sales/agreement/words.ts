/*
 * Holds the wording of a compensation agreement in English and in Chinese, as two objects of one
 * shape. Passages that are the same for every claim are plain data, while those that depend on the
 * day or on the claim's terms are functions that return a fresh passage. The functions only fill
 * in sentences: no amount is reckoned or checked here. Bold is decided by position alone, so a
 * part added or dropped inside a passage changes the weight of the parts after it.
 */
import dayjs from 'dayjs'
import type { ClientRow } from '@/records/agreement'

/** A passage: its parts are plain and bold by turns, beginning with a plain one. */
export type Passage = string[]

/** What the passages about the compensation are filled with. */
export interface Terms {
  /** "MYR 120.00", or the words for one that the claim doesn't tell. */
  amount: string
  /**
   * Put into the sentences as it is. The English wording covers one and several alike: 1 gives “1
   * discount voucher(s)”.
   */
  vouchers: number
}

/** An agreement's words in one language. Both languages have the same passages under the same conditions. */
export interface Words {
  title: string
  /**
   * The day is handed in, not read from the clock, so the caller decides which day the agreement
   * starts. Both languages read it in the local time zone.
   */
  effective: (today: Date) => Passage
  between: string
  client: string
  and: string
  company: string
  /**
   * Each recital begins with an empty plain part, which moves its opening words to index 1 and so
   * makes them bold.
   */
  recitals: Passage[]
  clientInformation: string
  /**
   * Keyed by `ClientRow`, so a row added there stops both languages from compiling until each has
   * a label for it.
   */
  rows: Record<ClientRow, string>
  customerTypes: { company: string; personal: string }
  companyInformation: string
  companyRows: { name: string; number: string }
  package: string
  /** In place of an amount: nobody signs that nothing is paid. */
  agreedAmount: string
  freeResend: Passage[]
  /**
   * Gives a list of passages, unlike `plans` and `payment`, whose functions give a single one.
   */
  voucherItems: (terms: Terms) => Passage[]
  /** By the claim's plan; others have none. */
  plans: Record<string, (terms: Terms) => Passage>
  payment: (terms: Terms) => Passage
  undertakings: string
  /**
   * The key is the kind of compensation, and a language that lacks one of the three doesn't
   * compile.
   */
  firstUndertaking: Record<'free_resend' | 'vouchers' | 'money', (terms: Terms) => Passage>
  /**
   * These take no terms, so they can't vary with the claim; what depends on it belongs in
   * `firstUndertaking`.
   */
  fixedUndertakings: Passage[]
  /**
   * The declarations are simple strings, not passages, so no words within them can be marked bold.
   */
  clientDeclaration: { title: string; text: string }
  companyDeclaration: { title: string; text: string }
  signing: { name: string; ic_no: string; designation: string; sign: string; date: string }
}

const ordinal = (day: number) => {
  // 11, 12 and 13 are caught first, as their last digit would give “11st”. Otherwise the last
  // digit is the index: 22 finds “nd”, 30 finds the “th” at index 0, and 4 to 9 lie past the end
  // of the list and fall back to “th”.
  const ending = day % 100 > 10 && day % 100 < 14 ? 'th' : (['th', 'st', 'nd', 'rd'][day % 10] ?? 'th')
  return `${day}${ending}`
}
/**
 * Must stay in calendar order, because `getMonth` counts from 0: index 0 is “Jan” and index 11 is
 * “Dec”.
 */
const months = 'Jan Feb Mar Apr May Jun Jul Aug Sep Oct Nov Dec'.split(' ')

export const english: Words = {
  title: 'COMPENSATION AGREEMENT',
  // For 12 March 2026 the last part reads “ on this 12th day of Mar, of 2026 (the “Effective
  // Date”)”. Its leading space is needed, since the parts carry their own spacing.
  effective: (today) => [
    '',
    'THIS COMPENSATION AGREEMENT (the “Agreement”) takes effect',
    ` on this ${ordinal(today.getDate())} day of ${months[today.getMonth()]}, of ${today.getFullYear()} (the “Effective Date”)`,
  ],
  between: 'BETWEEN:',
  client: '(the “Client”)',
  and: '-and-',
  company: '(the “Company”)',
  recitals: [
    ['', 'WHEREAS', ' the Company will compensate the Client on the terms of this Agreement;'],
    ['', 'AND WHEREAS', ' the Client accepts these terms and the amount of the compensation;'],
    [
      '',
      'NOW, THEREFORE,',
      ' in consideration of the mutual promises made in this Agreement, the parties agree as follows:',
    ],
  ],
  clientInformation: 'The Client’s information is as follows:',
  rows: {
    name: 'Name',
    ic_no: 'I/C No.',
    customer_type: 'Customer Type (Personal / Company)',
    company_name: 'Company Name',
    company_registration_no: 'Company Registration No',
    phone: 'Contact No',
    bank_name: 'Beneficiary Bank',
    bank_account_name: 'Bank Acc. Name',
    bank_account: 'Bank Acc. No.',
    shipment_no: 'Shipment No.',
    track_no: 'Parcel Track No.',
    courier: 'Service Purchased',
    shipping_fee: 'Initial Shipping Fee',
    refund_amount: 'Refund Amount',
  },
  customerTypes: { company: 'Company', personal: 'Personal' },
  companyInformation: 'The Company’s information is as follows:',
  companyRows: { name: 'Company Name', number: 'SSM No.' },
  package: 'The Company will compensate the Client with the following package:',
  agreedAmount: 'the amount agreed in writing',
  freeResend: [
    ['The compensation is a free re-shipment of the shipment by sea, with no further charge to the Client.'],
    [
      'The Company bears all sea freight of the re-shipment. The re-shipment is the final compensation for this order.',
    ],
  ],
  // The count is written into a plain part, while the worth is a part of its own at index 1 and
  // therefore bold.
  voucherItems: ({ vouchers, amount }) => [
    [`The compensation package consists of ${vouchers} discount voucher(s).`],
    ['The Company compensates the Client by voucher(s) whose total worth is ', amount, '.'],
  ],
  plans: {
    // The keys must be spelled alike in both languages. The type allows any string as a key, so
    // the compiler doesn't notice a plan that only one language has.
    compensation_partial_goods_price: () => [
      'The compensation package is a partial reimbursement of the value of the goods of this order.',
    ],
    // The maximum is part of the sentence, here and in the Chinese passage, and not a value passed
    // in; a new maximum has to be written into both.
    compensation_lumora_terms: ({ amount }) => [
      'The compensation follows the terms published on the Company’s web site, which provide for a maximum of RM 250. The actual compensation is ',
      amount,
      ' and stays within that maximum.',
    ],
    compensation_lumora_pro_terms: ({ amount }) => [
      'The compensation follows the terms of the Lumora Pro membership. The actual compensation is ',
      amount,
      '; its amount and scope follow those terms.',
    ],
    compensation_fragile_insurance: ({ amount }) => [
      'The compensation follows the terms of the fragile goods insurance. The actual compensation is ',
      amount,
      '; its amount and scope follow the insurance terms.',
    ],
    compensation_lost_insurance: ({ amount }) => [
      'The compensation follows the terms of the loss insurance. The actual compensation is ',
      amount,
      '; its amount and scope follow the insurance terms.',
    ],
  },
  // The amount has to fit in mid-sentence: “MYR 120.00” gives “The Company will pay the Client MYR
  // 120.00.”, and the words of `agreedAmount` read on just as well.
  payment: ({ amount }) => ['The Company will pay the Client ', amount, '.'],
  undertakings: 'The Client agrees and undertakes as follows:',
  firstUndertaking: {
    free_resend: () => ['The Client bears no further freight for this order.'],
    // A single plain part with the count; the worth of the vouchers is told by `voucherItems`.
    vouchers: ({ vouchers }) => [`The Client receives ${vouchers} discount voucher(s) as compensation.`],
    money: ({ amount }) => [
      'The Client accepts the compensation package as written above, with a total compensation of ',
      amount,
      '.',
    ],
  },
  fixedUndertakings: [
    ['The Client will do nothing that damages or disgraces the reputation of the Company.'],
    ['The Client will not spread misleading or malicious information about the compensation.'],
    ['The Client will keep the confidential information of this Agreement from the public.'],
    ['The Client is aware that the Company may take legal action if these terms are broken.'],
  ],
  clientDeclaration: {
    title: 'Declaration (Client)',
    text: 'I declare that the information given above is true, complete and correct, and I accept all the terms of this Agreement. Should this information prove false or incorrect, I accept liability for it, without notice and without any compensation.',
  },
  companyDeclaration: {
    title: 'Declaration (Company)',
    text: 'On behalf of the Company, I declare that the information given above is true, complete and correct, and I accept all the terms of this Agreement. Should this information prove false or incorrect, the Company accepts liability for it, without notice and without any compensation.',
  },
  signing: { name: 'Name', ic_no: 'I/C No.', designation: 'Designation', sign: 'Sign', date: 'Date' },
}

/**
 * The type makes sure that the keys match those of `english`, but not that the sentences say the
 * same, so a change of meaning has to be carried over by hand.
 */
export const chinese: Words = {
  title: '赔偿协议书',
  // dayjs replaces YYYY, M and D and leaves the Chinese characters standing: 5 January 2026 gives
  // “自 2026 年 1 月 5 日 起生效”, without leading zeros.
  effective: (today) => [
    '',
    '本赔偿协议书（以下简称“本协议”）',
    `自 ${dayjs(today).format('YYYY 年 M 月 D 日')} 起生效`,
  ],
  between: '双方：',
  client: '（以下简称“客户”）',
  and: '-与-',
  company: '（以下简称“公司”）',
  recitals: [
    ['', '鉴于', '公司将按照本协议的条款对客户作出赔偿；'],
    ['', '又鉴于', '客户接受本协议的条款及赔偿金额；'],
    ['', '因此，', '双方基于本协议中的相互承诺，达成如下协议：'],
  ],
  clientInformation: '客户资料如下：',
  rows: {
    name: '姓名',
    ic_no: '身份证号码',
    customer_type: '客户类型（个人/公司）',
    company_name: '公司名称',
    company_registration_no: '公司注册号码',
    phone: '联系电话',
    bank_name: '收款银行',
    bank_account_name: '银行账户全名',
    bank_account: '银行账号',
    shipment_no: '运单号',
    track_no: '快递单号',
    courier: '运输渠道',
    shipping_fee: '运费价格',
    refund_amount: '赔偿金额',
  },
  customerTypes: { company: '公司', personal: '个人' },
  companyInformation: '公司资料如下：',
  companyRows: { name: '公司名称', number: 'SSM 编号' },
  package: '公司将按以下赔偿方案对客户作出赔偿：',
  agreedAmount: '双方书面议定的金额',
  freeResend: [
    ['赔偿方式为免费以海运重新寄送该运单，客户无需另付任何费用。'],
    ['重新寄送的全部海运运费由公司承担。该次重新寄送即为此订单的最终赔偿。'],
  ],
  voucherItems: ({ vouchers, amount }) => [
    [`赔偿方案为 ${vouchers} 张折扣券。`],
    ['公司以总值 ', amount, ' 的折扣券赔偿客户。'],
  ],
  plans: {
    // No amount is named, so the terms go unused; a function without parameters still fits the
    // type.
    compensation_partial_goods_price: () => ['赔偿方案为部分补偿此订单的商品价值。'],
    compensation_lumora_terms: ({ amount }) => [
      '赔偿依照公司网站公布的条款执行，该条款的最高赔偿额为 RM 250。实际赔偿金额为 ',
      amount,
      '，未超过该上限。',
    ],
    compensation_lumora_pro_terms: ({ amount }) => [
      '赔偿依照 Lumora Pro 会员条款执行。实际赔偿金额为 ',
      amount,
      '，赔偿金额及范围以该条款为准。',
    ],
    compensation_fragile_insurance: ({ amount }) => [
      '赔偿依照易碎品保险条款执行。实际赔偿金额为 ',
      amount,
      '，赔偿金额及范围以保险条款为准。',
    ],
    compensation_lost_insurance: ({ amount }) => [
      '赔偿依照丢失保险条款执行。实际赔偿金额为 ',
      amount,
      '，赔偿金额及范围以保险条款为准。',
    ],
  },
  payment: ({ amount }) => ['公司将向客户支付 ', amount, '。'],
  undertakings: '客户同意并承诺：',
  firstUndertaking: {
    free_resend: () => ['客户无需再承担此订单的任何运费。'],
    // The amount stays outside the template string on purpose: written into it, it would belong to
    // the plain part and lose its bold.
    vouchers: ({ vouchers, amount }) => [`客户获得 ${vouchers} 张折扣券作为赔偿，总值 `, amount, '。'],
    money: ({ amount }) => ['客户接受上述赔偿方案，赔偿总额为 ', amount, '。'],
  },
  fixedUndertakings: [
    ['客户不会作出任何损害或玷污公司声誉的行为。'],
    ['客户不会散播有关赔偿的误导性或恶意信息。'],
    ['客户不会向公众公开本协议的保密信息。'],
    ['客户明白，如违反上述条款，公司可采取法律行动。'],
  ],
  clientDeclaration: {
    title: '客户声明',
    text: '本人声明以上所提供的资料真实、完整、正确，并接受本协议的所有条款。如该资料被证实虚假或不正确，本人愿意承担责任，公司无需另行通知，亦无需作出任何赔偿。',
  },
  companyDeclaration: {
    title: '公司声明',
    text: '本人谨代表公司声明以上所提供的资料真实、完整、正确，并接受本协议的所有条款。如该资料被证实虚假或不正确，公司愿意承担责任，无需另行通知，亦不要求任何赔偿。',
  },
  signing: { name: '姓名', ic_no: '身份证号码', designation: '职位', sign: '签名', date: '日期' },
}
