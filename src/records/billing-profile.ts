/** Whom e-invoices can name: a person or a registered business. */
export interface BillingProfile {
  id: number
  buyer_type?: 'individual' | 'business'
  name: string
  business_origin?: 'local' | 'foreign'
  id_type?: string
  id_number?: string | null
  tin_number?: string | null
  sst_number?: string | null
  phone_code?: string
  phone?: string | null
  email?: string | null
  address_1?: string
  postal_code?: string
  city?: string
  province?: string
  country_code?: string
  full_address?: string | null
}

/** What the tax office knows it by. */
export const taxNumber = ({ tin_number, id_number }: BillingProfile) => tin_number || id_number || ''

/** What the member fills in for a new profile. Fields that are out of sight keep their values, and are sent too. */
export const newProfile = (address_id: string | null) => ({
  address_id,
  buyer_type: 'individual' as 'individual' | 'business',
  business_origin: 'local' as 'local' | 'foreign',
  name: '',
  tin_number: '',
  sst_number: '',
  id_type: 'ic',
  id_number: '',
  phone_code: '60',
  phone: '',
  email: '',
  address_1: '',
  postal_code: '',
  city: '',
  province: '',
  country_code: 'MYS',
  set_as_default: false,
  provide_tin: true,
  provide_sst: false,
})
export type ProfileForm = ReturnType<typeof newProfile>

/** With these documents a tax number always comes along. */
const hasTaxNumber = (idType: string) => ['brn', 'ic', 'army'].includes(idType)

/** Which of the form's fields the member sees. */
export function shownFields({ buyer_type, business_origin, id_type, provide_tin, provide_sst }: ProfileForm) {
  const isBusiness = buyer_type === 'business'
  const isLocal = business_origin === 'local'
  return {
    business_origin: isBusiness,
    id_number: isLocal,
    provide_tin: !hasTaxNumber(id_type),
    tin_number: provide_tin && isLocal,
    provide_sst: isBusiness,
    sst_number: isBusiness && provide_sst,
  }
}

/** What follows from the choice of a person or a business. */
export function asBuyerType(form: ProfileForm, buyer_type: ProfileForm['buyer_type']): Partial<ProfileForm> {
  const isChanged = buyer_type !== form.buyer_type
  const id_type = buyer_type === 'business' ? 'brn' : 'ic'
  return { buyer_type, provide_tin: true, business_origin: 'local', ...(isChanged && { id_type }) }
}

export const withIdType = (id_type: string): Partial<ProfileForm> => ({
  id_type,
  provide_tin: hasTaxNumber(id_type),
})

/** The member's billing address, as the service offers it for a new profile. */
export interface OfferedAddress {
  name?: string | null
  /** The country's code and the number in one. */
  phone?: string | null
  address_0?: string | null
  postal_code?: string | null
  city?: string | null
  state?: string | null
  country?: string | null
}

/** The form's fields that an address fills. */
export function fromAddress(address: OfferedAddress, phoneCodes: string[]): Partial<ProfileForm> {
  const number = (address.phone ?? '').replace(/^\+/, '')
  const [code] = phoneCodes
    .filter((one) => number.startsWith(one))
    .sort((one, other) => other.length - one.length)
  return {
    name: address.name ?? '',
    ...(code && { phone_code: code }),
    phone: number.slice(code?.length ?? 0),
    address_1: address.address_0 ?? '',
    postal_code: address.postal_code ?? '',
    city: address.city ?? '',
    province: address.state ?? '',
    country_code: address.country ?? 'MYS',
  }
}
