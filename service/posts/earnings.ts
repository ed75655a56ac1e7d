/*
 * Keeps a creator's earnings as daily statements, newest first, and works out the balance from
 * them whenever it is asked for. A view adds to today's statement, to the line of the post within
 * it and to the income on the post's seed. The past is generated by fixed rules from the member's
 * own posts, so it has the same shape each time.
 */
import { decimal } from '../../src/records/money'
import type { CreatorStatement as Statement } from '../../src/records/creator-statement'
import { daysAgo } from '../parcels/days'
import { picture } from '../picture'
import type { PostSeed } from './seed'

/** Ringgit for one view. */
export const AMOUNT = 0.002

const amount = (value: number) => value.toFixed(8)

/** What a member's posts have brought in: a statement for each day. */
export class Earnings {
  constructor(readonly statements: Statement[]) {}

  get balance() {
    const total = this.statements.reduce((sum, line) => sum + decimal(line.in) - decimal(line.out), 0)
    return amount(total)
  }

  /** Somebody has read a post. */
  view(post: PostSeed) {
    const today = daysAgo(0)
    let [first] = this.statements
    // Only the front statement is looked at. If it is from another day or about cashback, a new
    // one goes before it.
    if (first?.type !== 'post' || first.created_at!.slice(0, 10) !== today.slice(0, 10)) {
      first = { type: 'post', total_view: 0, in: '0', out: null, created_at: today, views: [], orders: [] }
      this.statements.unshift(first)
    }
    const post_title = post.title[0]
    // Lines are told apart by the English title, so posts with equal titles share one.
    let line = first.views!.find((view) => view.post_title === post_title)
    if (!line) first.views!.push((line = { post_title, total_view: 0, in: '0', out: null }))
    for (const counted of [first, line]) {
      counted.total_view!++
      // Worked out from the count instead of added up, so rounding can't pile up: 3 views give
      // 0.00600000.
      counted.in = amount(counted.total_view! * AMOUNT)
    }
    // Rounded to three decimals, with closing zeros dropped: 18.60 becomes 18.602, and 18.598
    // becomes 18.6.
    post.income = String(Number((decimal(post.income) + AMOUNT).toFixed(3)))
  }
}

/** Views, cashback, and now and then a correction. */
function pastStatement(own: Pick<PostSeed, 'title'>[], nth: number): Statement {
  const created_at = daysAgo(3 + nth * 7)
  if (nth % 4 === 2)
    return {
      type: 'cashback_order',
      in: '1.85000000',
      out: null,
      created_at,
      views: [],
      orders: [
        {
          item_image: picture(nth),
          item_title: 'Desk lamp &amp; <b>clamp</b> 台灯',
          total_commission: '1.85',
          quantity: 1 + (nth % 3),
        },
      ],
    }
  const views = own.slice(nth % 3, (nth % 3) + 2).map(({ title }, index) => {
    // For nth 4 the second post gets 120 + 52 + 45 = 217 views, which brings 0.43400000.
    const total_view = 120 + nth * 13 + index * 45
    return { post_title: title[0], total_view, in: amount(total_view * AMOUNT), out: null }
  })
  const total_view = views.reduce((sum, view) => sum + view.total_view, 0)
  // The correction: it takes money out, although its views are listed as usual.
  if (nth === 5)
    return { type: 'post', total_view, in: null, out: '0.50000000', created_at, views, orders: [] }
  return {
    type: 'post',
    total_view,
    in: amount(total_view * AMOUNT),
    out: null,
    created_at,
    views,
    orders: [],
  }
}

/**
 * Twenty-four statements a week apart, from 3 to 164 days ago; without posts there are none.
 */
export const earningsOf = (own: Pick<PostSeed, 'title'>[]) =>
  new Earnings(own.length ? Array.from({ length: 24 }, (_, nth) => pastStatement(own, nth)) : [])
