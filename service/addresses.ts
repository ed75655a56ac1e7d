/*
 * Answers the address calls of the signed-in member: listing, reading, adding, changing and
 * removing. Adding and changing run a form through faults first, and recordOf turns it into a
 * record when no fault was found. The handlers change the array and objects that the store hands
 * out, in place, so a later read finds the change without a separate save. Addresses are looked up
 * in the member's own list, which means that an id from somebody else's list is answered with 404.
 */
import { Hono } from 'hono'
import type { Country } from '../src/records/address'
import type { AddressFields } from '../src/records/address-form'
import { areasUnder, provinces } from './addresses/china'
import type { KeptAddress } from './addresses/seed'
import { addressesOf, findAddress, listed, nextAddressId } from './addresses/store'
import { profilesOf } from './invoices/profiles'
import { pageOf } from './rewards/pages'
import { refuse, refuseFields, say, sent, type SignedIn, signedIn } from './state'

export const addressCalls = new Hono<SignedIn>()
// The handlers below use c.var.member without a check, so this has to be registered before them.
addressCalls.use(signedIn)

addressCalls.get('/', (c) => {
  const { page, label = 'all', postal_code } = c.req.query()
  const { member } = c.var
  const all = addressesOf(member.id)
  // A missing label counts as 'all', and a missing or empty postal_code does not narrow the list.
  // Otherwise both must match exactly.
  const wanted = all.filter(
    (address) =>
      (label === 'all' || address.label === label) && (!postal_code || address.postal_code === postal_code),
  )
  const { rows, ...ends } = pageOf(wanted, page)
  const address_label_counts: Record<string, number> = {}
  // Counted over the whole book and not over the filtered rows, so the numbers beside the labels
  // stay the same while the member filters.
  for (const address of all)
    address_label_counts[address.label] = (address_label_counts[address.label] ?? 0) + 1
  return c.json({
    addresses: rows.map((address) => listed(address, profilesOf(member.id).all)),
    address_label_counts,
    member,
    ...ends,
  })
})

// Must stand before '/:id', which would otherwise take the file name for an id and answer 404.
// Without parent_id the provinces are given.
addressCalls.get('/china-provinces.json', (c) => c.json(areasUnder(c.req.query('parent_id') ?? 'null')))

addressCalls.get('/:id', (c) => {
  const address = findAddress(c.var.member.id, c.req.param('id'))
  if (!address) return c.json({ message: 'Not found.' }, 404)
  return c.json({ address, default_billing: Boolean(address.default_billing) })
})

type Say = (english: string, chinese: string) => string

/**
 * Null, undefined and mere spaces are empty; the number 0 is not, because it becomes '0'.
 */
const isEmpty = (value: unknown) => String(value ?? '').trim() === ''

/**
 * Gives messages by field name; an object without keys means that the form can be stored. Say
 * comes in as a function, so the checks need no request.
 */
function faults(fields: Partial<AddressFields>, say: Say) {
  const errors: Record<string, string[]> = {}
  const missing = say('Please fill this in.', '请填写此项。')
  const { country, phone = '', postal_code = '' } = fields
  const wanted: (keyof AddressFields)[] = ['name', 'phone', 'address_1', 'postal_code', 'delivery_mode']
  wanted.push('delivery_time')
  // For other countries, such as Singapore, neither city nor province is asked for.
  if (country === 'Malaysia') wanted.push('city', 'province')
  if (country === 'China') wanted.push('province', 'area')
  for (const field of wanted) if (isEmpty(fields[field])) errors[field] = [missing]

  // An empty phone skips this test and keeps the message from the loop above. The country code is
  // not part of the number here; recordOf puts it in front.
  if (phone && !/^\d{7,11}$/.test(phone))
    errors.phone = [say('The phone number is not valid.', '手机号码不正确。')]
  // '88000' passes for Malaysia but is refused for Singapore or China, where six digits are
  // expected.
  const digits = country === 'Malaysia' ? 5 : 6
  if (postal_code && !new RegExp(`^\\d{${digits}}$`).test(postal_code))
    errors.postal_code = [say(`A postal code has ${digits} digits.`, `邮编应为 ${digits} 位数字。`)]
  return errors
}

/** The record that a form's fields make. */
function recordOf(fields: AddressFields): Omit<KeptAddress, 'id'> {
  const { country, place_id, street_number, address_1, address_2, gps, phone_code, phone, province, city } =
    fields
  // '3.1,101.6' becomes the numbers 3.1 and 101.6. Without gps both stay undefined and are stored
  // as null.
  const [latitude, longitude] = gps ? gps.split(',').map(Number) : []
  // For China the form sends ids for province, city and area. The province's name is looked up by
  // its id, the other two names come in fields of their own, and the three ids are kept joined in
  // province_code.
  const isInChina = country === 'China'
  // An invoice that is not wanted gives 0 and a missing buyer gives 0 or NaN; the record turns
  // each of these into null.
  const buyer = Number(fields.need_einvoice && fields.einvoice_buyer_id)
  // With a place_id, street_number becomes the first address line and address_1 moves to the
  // second. The phone is stored with its code: 60 and 123456789 make 60123456789.
  return {
    country: country as Country,
    name: fields.name!,
    company: fields.company,
    phone_code: String(phone_code),
    phone: `${phone_code}${phone}`,
    address_1: (place_id ? street_number : address_1) ?? '',
    address_2: place_id ? address_1 : address_2,
    postal_code: fields.postal_code!,
    province: isInChina ? provinces.find(({ id }) => id === Number(province))?.name : String(province ?? ''),
    city: isInChina ? [fields.city_name, fields.area_name].join(' ') : String(city ?? ''),
    province_code: isInChina ? [province, city, fields.area].join() : null,
    latitude: latitude ?? null,
    longitude: longitude ?? null,
    label: fields.label,
    place_id: place_id ?? null,
    delivery_mode: fields.delivery_mode,
    delivery_time: fields.delivery_time,
    einvoice_buyer_id: buyer || null,
  }
}

addressCalls.post('/', async (c) => {
  const fields = await sent<AddressFields>(c)
  const errors = faults(fields, (english, chinese) => say(c, english, chinese))
  if (Object.keys(errors).length > 0) return refuseFields(c, errors)
  // The id is taken after the checks, so a refused form uses none up.
  const address = { id: nextAddressId(), ...recordOf(fields as AddressFields) }
  // Put in front, because the book is kept with the newest first.
  addressesOf(c.var.member.id).unshift(address)
  return c.json({ success: true, address_id: address.id })
})

addressCalls.put('/:id', async (c) => {
  const address = findAddress(c.var.member.id, c.req.param('id'))
  if (!address) return c.json({ message: 'Not found.' }, 404)
  // Decided before the form is read, so a subscribed address is refused whatever the fields hold.
  if (address.isSubscribed) return refuse(c, 'subscribe_address')
  const fields = await sent<AddressFields>(c)
  const errors = faults(fields, (english, chinese) => say(c, english, chinese))
  if (Object.keys(errors).length > 0) return refuseFields(c, errors)
  // Writes into the kept object. recordOf gives no id, isDefault or default_billing, so these
  // survive the change, while the fields it does give are replaced.
  Object.assign(address, recordOf(fields as AddressFields))
  return c.json({ success: true, address_id: address.id })
})

addressCalls.delete('/:id', (c) => {
  const address = findAddress(c.var.member.id, c.req.param('id'))
  if (!address) return c.json({ message: 'Not found.' }, 404)
  if (address.isSubscribed) return refuse(c, 'subscribe_address')
  // Tested after isSubscribed, so an address with both marks is refused as 'subscribe_address'.
  if (address.isDefault) return refuse(c, 'cannot_delete_default_address')
  const all = addressesOf(c.var.member.id)
  // indexOf compares by identity: findAddress must have returned an object out of this same array,
  // not a copy, or -1 would remove the last address instead.
  all.splice(all.indexOf(address), 1)
  return c.json({ success: true })
})
