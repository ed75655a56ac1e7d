import { Hono } from 'hono'
import { activityCalls } from './activities'
import { cashbackCalls } from './cashback'
import { clubCalls } from './clubs'
import { coinCalls } from './coins'
import { merchantCalls } from './merchants'
import { referralCalls } from './referrals'

/** What looking in, buying, sharing and belonging bring. */
export const rewardCalls = new Hono()
  .route('/coins', coinCalls)
  .route('/cashbacks', cashbackCalls)
  .route('/clubs', clubCalls)
  .route('/', activityCalls)
  .route('/', merchantCalls)
  .route('/', referralCalls)
