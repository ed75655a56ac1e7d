/*
 * Creates members, finds them by phone or email, and keeps their passwords apart from their
 * records. createMember fills a record from the few details given and hands it to addMember.
 * Loading the module also creates three members, so that they exist before the first request.
 */
import { demoEmail, firstPassword } from './demo'
import { addMember, dayFromNow, findMember, perMember } from './state'

export interface Phone {
  phone_code: string
  phone: string
}

/** Who joined by phone has none yet. */
export const passwordOf = perMember(({ has_password }) => ({
  current: has_password ? firstPassword : undefined,
}))

/**
 * Compares the joined number, so 60 with 123456700 finds 60123456700. Where the code ends makes no
 * difference.
 */
export const withPhone = ({ phone_code, phone }: Phone) =>
  findMember((member) => member.phone === `${phone_code}${phone}`)

/**
 * Spaces around the given address and differences of case are ignored.
 */
export const withEmail = (email = '') =>
  findMember((member) => member.email?.toLowerCase() === email.trim().toLowerCase())

const names = [
  'Aisyah Rahman',
  'Jia Hui Lee',
  'Wei Ting Wong',
  'Priya Nair',
  'Siew Yin Chong',
  'Nurul Ismail',
]
/**
 * Counts only members created without a name, as the default is worked out only then. The seventh
 * begins the list of six again.
 */
let created = 0

interface Start {
  name?: string
  gender?: 'M' | 'F'
  phone?: Phone
  email?: string
}

/**
 * The last space divides the name: Jia Hui Lee becomes Jia Hui and Lee, and a single word leaves
 * the last name empty. Without an email the address is made from the number. A given email also
 * sets has_password, which makes passwordOf start with firstPassword.
 */
export function createMember({ name = names[created++ % names.length]!, gender = 'F', phone, email }: Start) {
  const number = phone ? phone.phone_code + phone.phone : ''
  return addMember({
    full_name: name,
    first_name: name.replace(/ \S+$/, ''),
    last_name: name.includes(' ') ? name.replace(/^.* /, '') : '',
    gender,
    email: email ?? `${number}@lumora.example`,
    phone: number,
    phone_code: phone?.phone_code,
    phone_with_no_code: phone?.phone,
    is_phone_verified: Boolean(phone),
    has_password: Boolean(email),
    currency: 'MYR',
    level_id: 1,
    is_identified: 0,
    is_student: 0,
    unread_notifications_count: 0,
  })
}

/**
 * A function, so that a service running past midnight does not keep yesterday's date.
 */
export const today = () => dayFromNow(0)

/** The member who has used everything already. */
Object.assign(
  createMember({ name: 'Mei Ling Tan', email: demoEmail, phone: { phone_code: '60', phone: '123456700' } }),
  {
    nickname: 'Mei',
    birthday: '1994-08-17',
    age: Math.floor((Date.now() - Date.parse('1994-08-17')) / 31_557_600_000),
    occupation: 'Employee',
    shipping_usage: 'Normal Use',
    whatsapp_id: '60123456700',
    level_id: 3,
    group: { name_locale: 'Klang Valley' },
    pro_subscription: { type: 'yearly' },
    is_identified: 1,
    identification_name: 'TAN MEI LING',
    identification_no: '940817-14-5566',
    is_link_tng: true,
    referral_level: 2,
    unread_notifications_count: 3,
    point: 1280,
    credit: 86.5,
    available_coupons_count: 4,
  },
)

// Two members who asked for their accounts to be deleted: one may still change his mind, for the other it is too late.
createMember({
  name: 'Wei Jie Lim',
  gender: 'M',
  email: 'leaving@lumora.example',
  phone: { phone_code: '60', phone: '123456701' },
}).terminated_at = dayFromNow(10)
// Both dates are set once, when the module loads: ten days ahead above, one day back here.
createMember({
  name: 'Nurul Huda',
  email: 'gone@lumora.example',
  phone: { phone_code: '60', phone: '123456702' },
}).terminated_at = dayFromNow(-1)
