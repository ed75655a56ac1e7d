import { Hono } from 'hono'
import { describeHelp, findHelp } from '../articles/help'
import { type SignedIn, signedIn } from '../state'

/** What coupons can be won at: each is told in an article of the help centre. */
const told = ['birthday', 'coins', 'clubs']

export const activityCalls = new Hono<SignedIn>()

activityCalls.get('/coupons/activities', signedIn, (c) =>
  c.json({ activities: told.map((handle) => describeHelp(c, findHelp('membership', handle)!)) }),
)
