/** The signed-in member, as the service tells it. A flag is set when it is true or 1. */
export interface Member {
  /** "LU" and the member's number. */
  id?: string
  full_name?: string
  first_name?: string
  last_name?: string
  nickname?: string
  gender?: 'M' | 'F'
  birthday?: string
  age?: number | null
  occupation?: string
  shipping_usage?: string
  avatar?: string
  email?: string
  phone?: string
  phone_code?: string
  phone_with_no_code?: string
  is_phone_verified?: Flag
  whatsapp_id?: string
  has_password?: Flag
  locale?: string
  currency?: string
  /** The day on which a requested deletion takes effect; empty when none is pending. */
  terminated_at?: string | null
  level_id?: number
  group?: { name_locale?: string } | null
  pro_subscription?: object | null
  is_identified?: number | null
  identification_name?: string
  identification_no?: string
  identification_image?: string
  identification_remark?: string
  is_student?: number
  member_student?: MemberStudent | null
  einvoice_buyer_id?: number | null
  billing_address_id?: number | null
  pickup_address_id?: number | null
  direct_delivery?: { pickup_id?: number } | null
  is_link_maybank?: Flag
  is_link_tng?: Flag
  crisp_data?: unknown
  crisp_token?: string
  referral_level?: number
  unread_notifications_count?: number
  point?: number
  credit?: number
  available_coupons_count?: number
}

export type Flag = boolean | 0 | 1 | null

export interface MemberStudent {
  status?: 'pending' | 'success' | 'fail'
  remark?: string | null
  expired?: Flag
  university?: string
  course?: string
  started_at?: string
  expired_at?: string
  attachments?: string[]
  university_image?: string
}

/** What a member chooses from about themselves: as the service knows it, and the key of its text. */
const choices = (group: string, values: Record<string, string>) =>
  Object.entries(values).map(([value, name]) => ({ value, text: `profile.user_profile.${group}.${name}` }))

export const genders = choices('gender', { M: 'male', F: 'female' })
export const occupations = choices('occupation', {
  Student: 'student',
  Employee: 'employee',
  Employer: 'employer',
  Other: 'other',
})
export const shippingUsages = choices('shipping_usage', {
  'Normal Use': 'normal_use',
  'Purchasing Agency': 'purchasing_agency',
  'Retail Sales': 'retail_sales',
  Ecommerce: 'ecommerce',
  'Wholesale Supplier': 'wholesale_supplier',
  Other: 'other',
})

/** The member's number as other records carry it. */
export const memberNumber = (member: Member) => Number(member.id?.slice(2))

/** The member's picture, or a drawn one. */
export const memberPicture = ({ avatar, gender }: Member) =>
  avatar || (gender === 'F' ? 'static/avatar_girl.png' : 'static/avatar_boy.png')

export const isOwn = (member: Member, record: { member_id?: string | number | null }) =>
  Boolean(member.id) && Number(record.member_id) === memberNumber(member)

export type IdentityState = 'verified' | 'rejected' | 'pending' | 'not_verified'

export function identityState(member: Member): IdentityState {
  if (member.is_identified === 1) return 'verified'
  if (member.is_identified === -1) return 'rejected'
  return member.identification_no ? 'pending' : 'not_verified'
}

export const mayBeStudent = (member: Member) => (member.age ?? 0) >= 18 || Boolean(member.is_student)

export type StudentState = 'waiting' | 'expired' | 'failed' | 'verified' | 'not_verified'

/** Nothing while the member never applied. */
export function studentState(member: Member): StudentState | undefined {
  const application = member.member_student
  if (!application) return undefined
  if (!member.is_student) return 'waiting'
  if (application.expired) return 'expired'
  if (application.status === 'fail' && member.is_student === -1) return 'failed'
  return application.status === 'success' ? 'verified' : 'not_verified'
}

export type ApplicationState = 'pending' | 'verified' | 'rejected' | 'expired'

/** How far the latest application as a student has come; a lapsed one waits for nobody. */
export function applicationState({ member_student }: Member): ApplicationState | undefined {
  if (!member_student) return undefined
  const { status, expired } = member_student
  if (status === 'fail') return 'rejected'
  if (expired) return 'expired'
  return status === 'success' ? 'verified' : 'pending'
}

/** Who joined by phone or by a social account has none until they set one. Where the record is silent, there is one. */
export const lacksPassword = ({ has_password }: Member) => has_password !== undefined && !has_password

export const isPendingDeletion = (member: Member) => Boolean(member.terminated_at)

/** Whole days from today until the account is deleted: 0 on the day itself. */
export function daysUntilDeletion(member: Member, today = new Date()): number {
  const day = /^(\d{4})-(\d{2})-(\d{2})/.exec(member.terminated_at ?? '')
  if (!day) return 0
  // Days are counted in UTC, where none is an hour short.
  const end = Date.UTC(Number(day[1]), Number(day[2]) - 1, Number(day[3]))
  return Math.round((end - Date.UTC(today.getFullYear(), today.getMonth(), today.getDate())) / 86_400_000)
}
