/*
 * Keeps the page's contacts in three fixed tables and filters them by the member's country. Names,
 * numbers and mail addresses come from `settings`, read once as the module loads, so a later
 * change there doesn't reach the tables. The WhatsApp entry has no link because its subtitle can
 * list several numbers: `whatsappNumbers` splits them and `whatsappLink` finds the link for each.
 */
import { settings } from '@/settings'

/** A way to reach the service. */
export interface Contact {
  /** The channel, which also gives its colour. */
  name: string
  /** What the picture says to who can't see it. */
  channel?: string
  /** A text's key, or the account's own name. */
  title: string
  subtitle?: string
  /** An icon's classes, or a picture ("static/…"). */
  icon: string
  /**
   * Missing for `weixin`, `hotline` and `whatsapps`, so whoever opens a contact must allow for
   * that.
   */
  link?: string
}

const { contact } = settings
const short = (path: string) => `https://${settings.shortLinkDomain}/${path}`

const officialAccounts: Contact[] = [
  {
    name: 'facebook',
    channel: 'Facebook',
    title: contact.facebook,
    icon: 'fab fa-facebook-f',
    link: short('facebook'),
  },
  {
    name: 'instagram',
    channel: 'Instagram',
    title: contact.instagram,
    icon: 'fab fa-instagram',
    link: short('instagram'),
  },
  { name: 'weixin', channel: 'WeChat', title: contact.wechat, icon: 'fab fa-weixin' },
  {
    name: 'xiaohongshu',
    channel: 'Xiaohongshu',
    title: contact.xiaohongshu,
    icon: 'static/Xiaohongshu.png',
    link: short('xiaohongshu'),
  },
  {
    name: 'youtube',
    channel: 'YouTube',
    title: contact.youtube,
    icon: 'fab fa-youtube',
    link: short('youtube'),
  },
  {
    name: 'tiktok',
    channel: 'TikTok',
    title: contact.tiktok,
    icon: 'fab fa-tiktok',
    link: `https://www.tiktok.com/${contact.tiktok}`,
  },
]

const locations: Contact[] = [
  {
    name: 'google_map',
    channel: 'Google Maps',
    title: 'Lumora',
    icon: 'fas fa-map-location-dot',
    link: short('maps'),
  },
  { name: 'waze', channel: 'Waze', title: 'Lumora', icon: 'fab fa-waze', link: short('waze') },
]

/**
 * The mail address serves twice, as the subtitle and as the target of the link.
 */
const department = (name: string, title: string, icon: string, email: string): Contact => ({
  name,
  title,
  subtitle: email,
  icon,
  link: `mailto:${email}`,
})

const customerServices: Contact[] = [
  { name: 'hotline', title: 'profile.careline', subtitle: contact.careline, icon: 'fas fa-phone' },
  {
    name: 'whatsapps',
    channel: 'WhatsApp',
    title: contact.whatsappName,
    subtitle: contact.whatsapp,
    icon: 'fab fa-whatsapp',
  },
  {
    name: 'messenger',
    channel: 'Messenger',
    title: 'Lumora',
    subtitle: contact.messenger,
    icon: 'fab fa-facebook-messenger',
    link: short('messenger'),
  },
  {
    name: 'telegram',
    channel: 'Telegram',
    title: 'Lumora',
    subtitle: contact.telegram,
    icon: 'fab fa-telegram',
    link: short('telegram'),
  },
  department('customer-service', 'profile.cs_dept', 'fas fa-envelope', contact.supportEmail),
  department('finance', 'profile.finance_dept', 'fas fa-receipt', contact.billingEmail),
  department('shipping', 'profile.shipping_dept', 'fas fa-truck-fast', contact.shippingEmail),
  department('complaint', 'profile.complaint_dept', 'fas fa-comments', contact.complaintsEmail),
]

/** What can't be opened from mainland China. */
const unreachableFromChina = [
  ...['facebook', 'instagram', 'youtube', 'tiktok'],
  ...['google_map', 'waze'],
  ...['whatsapps', 'messenger', 'telegram'],
]

/** The sections of the page, without those that are empty in the member's country. */
export function contactsIn(country: string | null) {
  // Only the exact code 'CN' filters; null and other countries see everything. The sections' 6, 2
  // and 8 entries become 2, 0 and 5 there, and the empty one is dropped. Matching goes by `name`,
  // so a renamed contact must be renamed in `unreachableFromChina` too.
  const isShown = ({ name }: Contact) => country !== 'CN' || !unreachableFromChina.includes(name)
  return [
    { title: 'profile.official_account', contacts: officialAccounts.filter(isShown) },
    { title: 'profile.our_location', contacts: locations.filter(isShown) },
    { title: 'profile.customer_service', contacts: customerServices.filter(isShown) },
  ].filter(({ contacts }) => contacts.length > 0)
}

/**
 * Spaces, dashes and the plus don't count when numbers are compared.
 */
const digits = (number: string) => number.replace(/\D/g, '')

/**
 * Splits only at a comma followed by a space. Empty input gives one empty string, so there is a
 * first element even then, on which `whatsappLink` relies.
 */
export const whatsappNumbers = (numbers = '') => numbers.split(', ')

/** Each number has a short link of its own. */
export const whatsappLink = (number: string) =>
  short(digits(number) === digits(whatsappNumbers(contact.whatsapp)[0]!) ? 'whatsapp1' : 'whatsapp2')
