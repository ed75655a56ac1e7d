import { Hono } from 'hono'
import { isDemo } from './demo'
import { addressesOf } from './addresses/store'
import { isPendingClaim } from '../src/records/parcel'
import { feeds } from './feeds'
import { profilesOf } from './invoices/profiles'
import { parcelsOf } from './parcels/store'
import { accountsOf } from './payments/accounts'
import { postFeed } from './posts/store'
import { reviewStrip } from './reviews/store'
import { latestVideos } from './videos'
import { perMember, say, sent, type SignedIn, signedIn } from './state'

const warehouse = {
  receiver_name: 'Lumora',
  phone: '13800138000',
  province: '广东省',
  city: '东莞市',
  address_1: '虎门镇连升路 88 号 3 号仓',
  postal_code: '523900',
}

const daifu = {
  contacts: ['Lumora lumora.pay@lumora.example', 'Zentrava pay2@lumora.example'],
  account_name: 'Lumora Sdn Bhd',
  account_number: '514012345678',
  account_bank: 'maybank',
}

/** What the "member" answer tells beside the member record and the feeds. */
export const aboutMember = perMember((member) => {
  const hasHistory = isDemo(member)
  return {
    warehouse,
    daifu,
    experience: hasHistory ? 72.9 : 0,
    job_application_status: null as string | null,
    refresh_token: false,
  }
})

export const memberCalls = new Hono<SignedIn>()

memberCalls.get('/member', signedIn, (c) => {
  const { member } = c.var
  const parcels = parcelsOf(member.id).all
  // Some of them are the member's defaults, or linked.
  addressesOf(member.id)
  accountsOf(member.id)
  const buyers = profilesOf(member.id).all
  return c.json({
    // Until they choose one, members have the language that they ask in.
    member: { ...member, locale: member.locale ?? say(c, 'en', 'zh') },
    ...feeds(c),
    reviews: reviewStrip(c),
    videos: latestVideos(c),
    community: postFeed(c),
    buyers,
    parcel_quantity: parcels.length,
    is_pending_claimed: parcels.some(isPendingClaim),
    ...aboutMember(member.id),
  })
})

memberCalls.post('/locale/:language{en|zh}', signedIn, (c) => {
  c.var.member.locale = c.req.param('language')
  return c.json({ success: true })
})

memberCalls.get('/:version{(android|ios|huawei)-version}', (c) =>
  c.json({ minimum_version: '1.0.0', latest_version: '2.3.0' }),
)

/** What is worked out unless a test says otherwise. */
const besideRecord = ['buyers', 'parcel_quantity', 'is_pending_claimed']

/** For tests: sets fields of the caller's own record, or of what is told beside it. */
memberCalls.post('/-/member', signedIn, async (c) => {
  const about = aboutMember(c.var.member.id)
  for (const [field, value] of Object.entries(await sent(c)))
    Object.assign(field in about || besideRecord.includes(field) ? about : c.var.member, { [field]: value })
  return c.json({ success: true })
})
