/*
 * Holds the billing profiles of each member, with the state and country tables used to write out
 * their addresses. makeProfile numbers and completes a profile, and profilesOf starts a demo
 * member with two of them and anyone else with none. The list sits in an object under all, so that
 * callers can replace it whole as well as change it.
 */
import type { BillingProfile } from '../../src/records/billing-profile'
import { isDemo } from '../demo'
import { type KnownMember, perMember } from '../state'

/**
 * One counter for all members, raised before use, so the first profile gets 868_001.
 */
let lastId = 868_000

/** The states that Malaysian addresses name by their codes. */
export const states: Record<string, string> = {
  '01': 'Johor',
  '02': 'Kedah',
  '03': 'Kelantan',
  '04': 'Melaka',
  '05': 'Negeri Sembilan',
  '06': 'Pahang',
  '07': 'Pulau Pinang',
  '08': 'Perak',
  '09': 'Perlis',
  '10': 'Selangor',
  '11': 'Terengganu',
  '12': 'Sabah',
  '13': 'Sarawak',
  '14': 'Wilayah Persekutuan Kuala Lumpur',
  '15': 'Wilayah Persekutuan Labuan',
  '16': 'Wilayah Persekutuan Putrajaya',
}

export const countries: Record<string, string> = {
  AUS: 'Australia',
  BRN: 'Brunei Darussalam',
  CHN: 'China',
  HKG: 'Hong Kong',
  IDN: 'Indonesia',
  MYS: 'Malaysia',
  SGP: 'Singapore',
  TWN: 'Taiwan',
  THA: 'Thailand',
  GBR: 'United Kingdom',
  USA: 'United States',
}

/** The profile with its address in one line, under a number of its own. */
export function makeProfile(fields: Omit<BillingProfile, 'id' | 'full_address'>): BillingProfile {
  const { address_1, postal_code, city, province = '', country_code = '' } = fields
  // Only Malaysian provinces are codes to look up: '14' becomes 'Wilayah Persekutuan Kuala
  // Lumpur'. Elsewhere the province is used as written. An unknown code gives undefined, which the
  // filter below drops, so no stray comma is left.
  const area = country_code === 'MYS' ? states[province] : province
  const parts = [address_1, `${postal_code} ${city}`, area, countries[country_code]]
  return { id: ++lastId, ...fields, full_address: parts.filter(Boolean).join(', ') }
}

/** The profiles that a member's e-invoices can name, the newest first. */
export const profilesOf = perMember((member) => ({ all: isDemo(member) ? someProfiles(member) : [] }))

function someProfiles(member: KnownMember): BillingProfile[] {
  const own = makeProfile({
    buyer_type: 'individual',
    name: 'Tan Mei Ling',
    business_origin: 'local',
    id_type: 'ic',
    id_number: '940817145566',
    tin_number: 'IG12345678901',
    phone_code: '60',
    phone: '60123456700',
    email: member.email,
    address_1: '12, Jalan Kenanga 3, Taman Melati',
    postal_code: '53100',
    city: 'Kuala Lumpur',
    province: '14',
    country_code: 'MYS',
  })
  const company = makeProfile({
    buyer_type: 'business',
    name: 'Kenanga Living Sdn Bhd',
    business_origin: 'local',
    id_type: 'brn',
    id_number: '201901024680',
    tin_number: 'C20880050010',
    phone_code: '60',
    phone: '60341061234',
    email: 'accounts@kenanga.example',
    address_1: '8-2, Jalan PJS 11/7, Bandar Sunway',
    postal_code: '46150',
    city: 'Petaling Jaya',
    province: '10',
    country_code: 'MYS',
  })
  // Building the list also changes the member: the individual profile becomes the default,
  // although the company stands first.
  member.einvoice_buyer_id = own.id
  return [company, own]
}
