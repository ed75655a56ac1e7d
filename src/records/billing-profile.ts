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
