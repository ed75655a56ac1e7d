/*
 * Sells shipping packages to signed-in members and bills them. The GET call shows a package with
 * the member's addresses and any earlier purchase; the POST call checks the order and records it
 * with an invoice number. The pay page then reaches that same record through packageBill, whose
 * settle marks it as paid, and packageInvoice shows it for reading. All of them work on the list
 * that boughtBy keeps for a member, so a payment is visible to the next POST.
 */
import { type Context, Hono } from 'hono'
import type { InvoiceDetail } from '../../src/records/invoice'
import type { MemberSubscription, Subscription } from '../../src/records/subscription'
import type { KeptAddress } from '../addresses/seed'
import { addressesOf } from '../addresses/store'
import { now } from '../parcels/days'
import type { Payable } from '../payments/bills'
import { checkFilled, isRefused } from '../sign-in-form'
import { dayFromNow, perMember, refuseFields, say, sent, type SignedIn, signedIn } from '../state'

interface Sale {
  name: [string, string]
  /**
   * Kept as text with two decimals. packageBill turns it into a number for the amount owed.
   */
  price: string
  /** Days from now. */
  from: number
  until: number
  isFull?: boolean
}

const sales: Record<string, Sale> = {
  21: { name: ['Half-year sea freight package', '半年海运配套'], price: '30.00', from: -10, until: 20 },
  22: { name: ['New year package', '新年配套'], price: '45.00', from: 15, until: 45 },
  23: { name: ['Autumn package', '秋季配套'], price: '25.00', from: -60, until: -30 },
  24: { name: ['Small package', '小配套'], price: '12.00', from: -10, until: 20, isFull: true },
}

const nameOf = (c: Context, { name }: Sale) => say(c, ...name)

function describe(c: Context, sale: Sale): Subscription {
  const [order_started_at, order_ended_at] = [dayFromNow(sale.from), dayFromNow(sale.until)]
  const name = nameOf(c, sale)
  return { name, name_locale: name, price: sale.price, order_started_at, order_ended_at }
}

/**
 * Both ends count as open: a sale with from 0 or until 0 gives ''. That is falsy, so the POST call
 * can use the result directly as its test. Package 22, from 15, gives 'before', and 23, until -30,
 * gives 'after'.
 */
const beforeOrAfter = ({ from, until }: Sale) => (from > 0 ? 'before' : until < 0 ? 'after' : '')

type Bought = Omit<MemberSubscription, 'subscription'> & { package: string; invoice: { id: number } }
const boughtBy = perMember((): Bought[] => [])
/**
 * One counter for all members, raised before use, so the first invoice is 885101 and no two
 * members share a number.
 */
let lastInvoice = 885_100

/**
 * Leaves out the internal package id and puts the described sale in its place. The lookup can't
 * miss, because a purchase is stored only after its sale was found.
 */
const told = (c: Context, { package: id, ...bought }: Bought): MemberSubscription => ({
  ...bought,
  subscription: describe(c, sales[id]!),
})

/**
 * Empty parts are dropped, so no stray comma appears: without address_1 the line reads '98000
 * Miri, Sarawak'.
 */
const inOneLine = ({ address_1, postal_code, city, province }: KeptAddress) =>
  [address_1, `${postal_code} ${city}`, province].filter(Boolean).join(', ')

export const packageCalls = new Hono<SignedIn>()

/** Sea freight coupons reach West Malaysia only. */
const isWest = ({ postal_code, country }: { postal_code: string; country?: string | null }) =>
  country !== 'Singapore' && country !== 'China' && Number(postal_code.slice(0, 2)) < 87

packageCalls.get('/:id', signedIn, (c) => {
  const { member } = c.var
  const sale = sales[c.req.param('id')]
  if (!sale) return c.json({ message: 'Not found.' }, 404)
  const bought = boughtBy(member.id).find((one) => one.package === c.req.param('id'))
  return c.json({
    data: {
      subscription: describe(c, sale),
      addresses: addressesOf(member.id).map((address) => ({
        id: address.id,
        full_address: inOneLine(address),
      })),
      member_subscription: bought && told(c, bought),
      beforeOrAfter: beforeOrAfter(sale),
    },
  })
})

packageCalls.post('/:id', signedIn, async (c) => {
  const { id } = c.req.param()
  const { member } = c.var
  const sale = sales[id]
  if (!sale) return c.json({ message: 'Not found.' }, 404)
  const form = await sent<{ address_id: number }>(c)
  const errors = checkFilled(c, form, 'address_id')
  if (isRefused(errors)) return refuseFields(c, errors)
  // These refusals go out with status 200 and success false; the message is a code, not a sentence
  // for the reader.
  const no = (message: string, more = {}) => c.json({ success: false, message, ...more })
  if (beforeOrAfter(sale)) return no('beforeOrAfter', { beforeOrAfter: beforeOrAfter(sale) })
  const address = addressesOf(member.id).find((one) => one.id === form.address_id)
  if (!address) return no('not_found_address')
  // Postal codes are judged by their first two digits: 86800 passes with 86, while 88000 and 98000
  // are turned down.
  if (!isWest(address)) return no('invalid_address', { subscription: nameOf(c, sale) })
  if (sale.isFull) return no('full')

  const earlier = boughtBy(member.id).find((one) => one.package === id)
  if (earlier?.total_pay)
    return c.json({ success: true, is_paid: true, member_subscription: told(c, earlier) })
  const to = { address_id: address.id, address: inOneLine(address) }
  // An unpaid purchase is changed in place: it takes the new address but keeps its invoice, so
  // asking twice doesn't bill twice. The right side of ?? runs only for a first purchase, so the
  // counter doesn't move otherwise.
  if (earlier) Object.assign(earlier, to)
  const bought = earlier ?? { package: id, ...to, total_price: sale.price, invoice: { id: ++lastInvoice } }
  if (!earlier) boughtBy(member.id).push(bought)
  return c.json({
    success: true,
    is_paid: false,
    is_subscribed: Boolean(earlier),
    invoice_id: bought.invoice.id,
  })
})

/**
 * Looks through this member's purchases alone, so the invoice number of somebody else gives
 * undefined.
 */
const withInvoice = (memberId: string, id: number) =>
  boughtBy(memberId).find(({ invoice }) => invoice.id === id)

/** A package's invoice, as the pay page pays it. */
export function packageBill(memberId: string, id: number): Payable | undefined {
  const bought = withInvoice(memberId, id)
  if (!bought) return undefined
  const sale = sales[bought.package]!
  return {
    owed: bought.total_pay ? 0 : Number(bought.total_price),
    tell: (c) => ({ invoice: { id, for: 'subscription' }, parcel: { name_locale: nameOf(c, sale) } }),
    line: {
      record_type: 'subscription',
      record: { id, subscription: { name_locale: sale.name[0] } },
      record_id: id,
    },
    // Writes to the stored purchase. The filled total_pay makes the next bill owe 0 and the next
    // POST answer is_paid.
    settle: () => (bought.total_pay = bought.total_price),
  }
}

/** The same invoice, as the member reads it. */
export function packageInvoice(c: Context, memberId: string, id: number): InvoiceDetail | undefined {
  const bought = withInvoice(memberId, id)
  if (!bought) return undefined
  return {
    invoice: {
      id,
      invoice_no: `IV-${id}`,
      invoiced_at: now(),
      for: 'subscription',
      invoiceable_type: 'App\\Models\\MemberSubscription',
      invoiceable: { subscription: describe(c, sales[bought.package]!) },
    },
    member_subscription: { id },
  }
}
