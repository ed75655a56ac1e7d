/*
 * Joins the call groups of the service into one Hono app under /api. Hono tries handlers in the
 * order in which they were registered, so the order of the lines below is part of the behaviour:
 * where two groups match a path, the earlier one answers unless it passes the request on. The app
 * holds no port of its own; a server or a test hands requests to it.
 */
import { Hono } from 'hono'
import { cors } from 'hono/cors'
import { accountCalls } from './account'
import { addressCalls } from './addresses'
import { calculatorCalls } from './calculator'
import { articleCalls } from './articles'
import { helpCalls } from './articles/help-calls'
import { donationCalls } from './charities'
import { appointmentCalls } from './appointments'
import { packageCalls } from './articles/packages'
import { redPacketCalls } from './articles/red-packet'
import { surveyCalls } from './articles/surveys'
import { chatCalls } from './chat'
import { directDeliveryCalls } from './direct-delivery'
import { customerServiceCalls } from './customer-service'
import { payForMeCalls } from './daifu'
import { invoiceCalls } from './invoices'
import { profileFormCalls } from './invoices/profile-form'
import { jobCalls } from './jobs'
import { levelCalls } from './levels'
import { faqCalls } from './faqs'
import { linkCalls } from './links'
import { localShipmentCalls } from './local-shipments'
import { memberCalls } from './members'
import { noticeCalls } from './notices'
import { notificationCalls } from './notifications'
import { parcelCalls } from './parcels'
import { proCalls } from './pro'
import { profileCalls } from './profile'
import { paymentCalls } from './payments'
import { postCalls } from './posts'
import { authorCalls } from './posts/writing'
import { registerCalls } from './register'
import { rewardCalls } from './rewards'
import { reviewCalls } from './reviews'
import { shipmentCalls } from './shipments'
import { couponCalls } from './shipments/coupons'
import { trackingCalls } from './shipments/tracking'
import { shopCalls } from './shop'
import { signInCalls } from './sign-in'
import { marketplaceCalls } from './taobao'
import { marketplacePage } from './taobao/page'
import { ticketCalls } from './tickets'
import { videoCalls } from './videos'
import { makeTrouble, troubleCalls } from './trouble'

export { signInHint } from './demo'

/** The service's API with made-up data in memory, for the desk and for tests. */
export const app = new Hono().basePath('/api')

// The app on a phone has another origin.
app.use(cors())
// This group and the next two stand before makeTrouble, so a request that they answer does not get
// to it.
app.route('/', troubleCalls)
app.route('/', chatCalls)
app.route('/', marketplacePage)
// Applies to what is registered after it. Moving a group above this line takes its calls out of
// reach of makeTrouble.
app.use(makeTrouble)

// A group mounted at '/' spells out its full paths itself. Before adding a path to one, check that
// no group above already matches it.
app.route('/', signInCalls)
app.route('/', registerCalls)
app.route('/', accountCalls)
app.route('/', memberCalls)
// Must come before helpCalls, whose '/articles/:category' also matches '/articles/notices'. This
// group has no handler for '/articles' itself, so that request goes on to the help centre.
app.route('/articles', articleCalls)
app.route('/member/survey', surveyCalls)
app.route('/member/subscriptions', packageCalls)
app.route('/', redPacketCalls)
// Mounted at '/' because its paths reach beyond '/articles', as with '/general-search'. A GET for
// a category or article it does not know is passed on to the groups below.
app.route('/', helpCalls)
app.route('/', profileCalls)
app.route('/', noticeCalls)
app.route('/', levelCalls)
app.route('/', jobCalls)
app.route('/pro-subscriptions', proCalls)
app.route('/', linkCalls)
app.route('/', parcelCalls)
app.route('/', paymentCalls)
app.route('/posts', postCalls)
app.route('/author', authorCalls)
app.route('/reviews', reviewCalls)
// GET '/articles/video' meets helpCalls first and arrives here because that group lets go of
// unknown categories. A help category with the handle 'video' would hide these calls.
app.route('/articles/video', videoCalls)
app.route('/notifications', notificationCalls)
app.route('/invoices', invoiceCalls)
app.route('/account/einvoice', profileFormCalls)
app.route('/daifu', payForMeCalls)
app.route('/taobao', marketplaceCalls)
app.route('/', donationCalls)
app.route('/shipments', shipmentCalls)
app.route('/calculator', calculatorCalls)
app.route('/', directDeliveryCalls)
app.route('/', trackingCalls)
app.route('/', couponCalls)
app.route('/', rewardCalls)
app.route('/shops', shopCalls)
app.route('/local-shipments', localShipmentCalls)
app.route('/tickets', ticketCalls)
// The group's own paths are relative to this prefix: its '/:id' answers '/api/addresses/5101'.
app.route('/addresses', addressCalls)
app.route('/customer-service', customerServiceCalls)
app.route('/appointments', appointmentCalls)
app.route('/', faqCalls)

// Reached when no handler has answered, also after one has passed the request on. The body is the
// one that the address and notice calls send for an unknown id or handle.
app.notFound((c) => c.json({ message: 'Not found.' }, 404))
