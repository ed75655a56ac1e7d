/*
 * Serves the billing profile form, saves what is filled in, and sets or clears the member's
 * default profile. The GET route offers the choices and a starting address. The POST route works
 * out which fields are needed, checks the tax and phone numbers, and only then makes the profile,
 * so a refused form changes nothing. The default lives on the member as einvoice_buyer_id, which
 * both POST routes write.
 */
import { Hono } from 'hono'
import type { ProfileForm } from '../../src/records/billing-profile'
import { addressesOf } from '../addresses/store'
import { refuse, refuseFields, say, sent, type SignedIn, signedIn } from '../state'
import { countries, makeProfile, profilesOf, states } from './profiles'

const phone_codes = ['60', '65', '86', '852', '886', '62', '66', '673', '61', '44', '1']
const id_types = { individual: ['ic', 'army', 'passport', 'my_pr', 'my_kas'], business: ['brn'] }

/** New billing profiles, and the member's default one. */
export const profileFormCalls = new Hono<SignedIn>()

// Hono runs handlers in the order they are registered, so this must stay above the routes for them
// to be covered.
profileFormCalls.use(signedIn)

profileFormCalls.get('/', (c) => {
  const { member } = c.var
  const address = addressesOf(member.id).find(({ id }) => id === member.billing_address_id)
  // Matches part of a state's name and returns its code: 'Kuala Lumpur' is found in 'Wilayah
  // Persekutuan Kuala Lumpur' and gives '14'. The test of name matters, since an empty string is
  // part of every state and would match the first one tried.
  const stateOf = (name?: string | null) =>
    Object.entries(states).find(([, state]) => name && state.includes(name))?.[0] ?? null
  const billing_address = address && {
    name: address.name,
    phone: `+${address.phone}`,
    address_0: [address.address_1, address.address_2].filter(Boolean).join(', '),
    postal_code: address.postal_code,
    city: address.city,
    state: stateOf(address.province),
    country: { Malaysia: 'MYS', Singapore: 'SGP', China: 'CHN' }[address.country],
  }
  return c.json({ id_types, phone_codes, states, countries, billing_address: billing_address ?? null })
})

/** The fields without which no e-invoice can be made. */
function neededFields(form: Partial<ProfileForm>) {
  // A form that leaves out business_origin counts as local, and so must bring its id_type and
  // id_number.
  const isLocal = form.business_origin !== 'foreign'
  const needed = ['name', 'address_1', 'postal_code', 'city', 'province', 'country_code', 'phone']
  if (isLocal) needed.push('id_type', 'id_number')
  if (isLocal && form.provide_tin) needed.push('tin_number')
  if (form.buyer_type === 'business' && form.provide_sst) needed.push('sst_number')
  return needed
}

profileFormCalls.post('/', async (c) => {
  const { member } = c.var
  const form = (await sent<ProfileForm>(c)) as ProfileForm
  const missing = neededFields(form).filter((name) => !form[name as keyof ProfileForm])
  if (missing.length > 0) {
    const text = say(c, 'This field is required.', '此栏必填。')
    return refuseFields(c, Object.fromEntries(missing.map((name) => [name, [text]])))
  }
  const isBusiness = form.buyer_type === 'business'
  const isLocal = form.business_origin !== 'foreign'
  const hasTin = isLocal && form.provide_tin
  // A business types its whole number, letters included, such as 'C20880050010'. An individual
  // types digits alone, because 'IG' is put in front when the profile is made: '12345678901' is
  // kept as 'IG12345678901'.
  if (hasTin && !(isBusiness ? /^[A-Z]{1,2}\d{8,12}$/ : /^\d{9,11}$/).test(form.tin_number))
    return refuse(c, 'invalid_tin_number')
  if (!/^\d{7,11}$/.test(form.phone)) return refuse(c, 'invalid_phone')

  // These three fields steer the steps below and are not part of the profile.
  const { address_id, set_as_default, provide_sst, ...fields } = form
  // Numbers that do not apply become null even if they were sent, for example an sst_number from
  // an individual. The phone is kept with its code in front: '60' and '123456700' make
  // '60123456700'.
  const profile = makeProfile({
    ...fields,
    id_number: isLocal ? fields.id_number : null,
    tin_number: hasTin ? (isBusiness ? '' : 'IG') + fields.tin_number : null,
    sst_number: isBusiness && provide_sst ? fields.sst_number : null,
    phone: fields.phone_code + fields.phone,
  })
  // Put in front, because the list runs from the newest to the oldest.
  profilesOf(member.id).all.unshift(profile)
  if (set_as_default) member.einvoice_buyer_id = profile.id
  // An address_id left out becomes NaN, which equals no id, so no address is touched.
  const address = addressesOf(member.id).find(({ id }) => id === Number(address_id))
  if (address) address.einvoice_buyer_id = profile.id
  return c.json({ success: true })
})

/** The default profile, named again, is the default no more. */
profileFormCalls.post('/default', async (c) => {
  const { member } = c.var
  const { buyer_id } = await sent<{ buyer_id: number }>(c)
  if (!profilesOf(member.id).all.some(({ id }) => id === buyer_id)) return refuse(c, 'info_incorrect')
  member.einvoice_buyer_id = member.einvoice_buyer_id === buyer_id ? null : buyer_id
  return c.json({ success: true })
})
