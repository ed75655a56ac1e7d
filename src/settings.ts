import { isPhone } from '@/phone/bridge'

const env = import.meta.env

/** What a build may set, each with the default that works on a desk. */
export const settings = {
  /** Where the service's API answers; by default at /api of the page's own address. */
  apiUrl: env.VITE_API_URL || `${location.origin}/api`,
  /** The service's web site, with its "www" host. */
  webUrl: env.VITE_WEB_URL || 'https://www.lumora.example',
  /** Where the service keeps pictures for its pages. */
  contentUrl: env.VITE_CONTENT_URL || `${env.VITE_API_URL || '/api'}/-/content`,
  /** The domain of the service's short links. */
  shortLinkDomain: env.VITE_SHORT_LINK_DOMAIN || 'lmra.example',
  /** The app's id in the Android market; also the prefix of its shortcuts' intents. */
  appId: env.VITE_APP_ID || 'my.com.lumora.member',
  /** The app's number in Apple's App Store. */
  appStoreNumber: env.VITE_APP_STORE_NUMBER || '1000000000',
  /** The app's page in the Huawei app gallery. */
  appGalleryUrl: env.VITE_APP_GALLERY_URL || 'https://appgallery.huawei.com/app/C100000000',
  /** A search site that answers from everywhere but mainland China, and one that answers from there. */
  pingWorldHost: env.VITE_PING_WORLD_HOST || 'www.google.com',
  pingChinaHost: env.VITE_PING_CHINA_HOST || 'www.baidu.com',
  /** The live chat's script, and the number of our site there. A desk has a plain chat window. */
  liveChatScript: env.VITE_LIVE_CHAT_SCRIPT || `${env.VITE_API_URL || '/api'}/-/chat.js`,
  liveChatSite: env.VITE_LIVE_CHAT_SITE || '00000000-0000-4000-8000-000000000000',
  /** A messaging app's link that writes to a number. */
  chatSendUrl: env.VITE_CHAT_SEND_URL || 'https://api.whatsapp.com/send',
  /** A map's search, which takes the words as `q`. */
  mapSearchUrl: env.VITE_MAP_SEARCH_URL || 'https://maps.google.com/',
  /** The outside site that tracks any parcel, as copied texts name it. */
  trackingSite: env.VITE_TRACKING_SITE || 't.17track.net',
  /** The terms of the network that banks are paid through. */
  fpxTermsUrl: env.VITE_FPX_TERMS_URL || 'https://www.lumora.example/fpx-terms',
  /** The notice that tells what donations are for: the last part of its address. */
  donationNotice: env.VITE_DONATION_NOTICE || 'charity-donation',
  /** The marketplace's list of the member's own orders. A desk has a small page with some. */
  marketplaceOrdersUrl:
    env.VITE_MARKETPLACE_ORDERS_URL ||
    (isPhone
      ? 'https://main.m.taobao.com/olist/index.html?tabCode=all'
      : new URL(`${env.VITE_API_URL || '/api'}/-/marketplace`, location.href).href),
  /** The keys of the map and of the search for places. Without them a desk plays both. */
  mapKey: env.VITE_MAP_KEY || '',
  placesKey: env.VITE_PLACES_KEY || '',
  /** Who the service is, and where members reach it. */
  contact: {
    company: 'Lumora Sdn Bhd',
    companyNumber: '202001012345',
    careline: '+60 3 5550 0100',
    /** The numbers of its messaging app, the main one first. */
    whatsapp: '+60 12 555 0100, +60 12 555 0101',
    whatsappName: 'lumora.my',
    messenger: 'lumora.my',
    telegram: '@lumora_support_bot',
    facebook: 'Lumora Malaysia',
    instagram: '@lumora.my',
    wechat: 'Lumora集运',
    xiaohongshu: 'Lumora集运',
    youtube: 'Lumora',
    tiktok: '@lumora.example',
    supportEmail: 'support@lumora.example',
    billingEmail: 'billing@lumora.example',
    shippingEmail: 'shipping@lumora.example',
    complaintsEmail: 'complaints@lumora.example',
    // A build gives its own as JSON.
    ...(JSON.parse(env.VITE_CONTACT || '{}') as object),
  },
}
