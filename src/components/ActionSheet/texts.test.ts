/*
 * Compares the composed texts, in English, with texts written out here. One full record serves as
 * the source for each type, and a sparse variant shows what stands in for missing values. The last
 * test ties the list of choices to the language file.
 */
import { expect, test } from 'vitest'
import english from '@/locale/en.json'
import { copyKeys, copyText, type CopyKey, type CopySource, type CopyType } from './texts'

/**
 * Builds the expected text separately from the code under test, so a change to its layout or its
 * line of signs shows up.
 */
const block = (title: string, ...lines: string[]) =>
  [title, '===========================', ...lines].join('\n')
const home = {
  company: 'Lumora Sdn. Bhd.',
  name: 'Mei Ling',
  address_1: '1 Jalan Satu',
  address_2: 'Unit 3',
  postal_code: '47300',
  city: 'Petaling Jaya',
  province: 'Selangor',
  country: 'Malaysia',
  phone: '60123456789',
}
/**
 * Without a company the recipient is the name alone, with no brackets.
 */
const hub = { ...home, company: null, name: 'Hub 7', address_2: null }
const record: CopySource = {
  name: 'Earphones',
  order_no: 'S1',
  remark: 'Fragile',
  services: [{ name: 'Frame' }, { name: 'Insurance' }],
  warehouse: { name_locale: 'Dongguan' },
  courier: { name: 'Sea Express', is_sensitive: 0 },
  pickup_at: '2026-01-05 14:00:00',
  shipping_address: home,
  pickup_address: hub,
}
/**
 * The two spaces before 47300 come from the missing `address_2`, which still takes its place when
 * the parts are joined.
 */
const pickup = block(
  'Pickup Detail',
  'Recipient: Hub 7',
  'Delivery Address: 1 Jalan Satu  47300 Petaling Jaya Selangor Malaysia',
  'Contact: 60123456789',
)
/**
 * The country belongs in this text, while the recipient's texts below leave it out.
 */
const shipping = block(
  'Shipping Detail',
  'Recipient: Lumora Sdn. Bhd. (Mei Ling)',
  'Delivery Address: 1 Jalan Satu Unit 3 47300 Petaling Jaya Selangor Malaysia',
  'Contact: 60123456789',
)
const shipment = ['Shipment', 'Shipment No: S1'] as const
/**
 * An empty service list and a missing remark both become "-", and no pickup time reads as
 * "Drop-Off". The -1 picks "Normal / Sensitive" where the 0 of `record` picks "Normal".
 */
const bare = {
  ...record,
  services: [],
  remark: null,
  pickup_at: null,
  courier: { name: 'Air', is_sensitive: -1 },
}

// A row without a fourth value uses `record`. Some keys aren't listed for their type:
// `copy_shipment_no` falls back to the order number, while `copy_order_no` on an item has no
// fallback and gives an empty text.
test.each<[CopyType, CopyKey, string, CopySource?]>([
  ['shipment', 'copy_shipment_no', 'S1'],
  [
    'shipment',
    'copy_shipment',
    block(
      ...shipment,
      'Warehouse: Dongguan',
      'Courier: Sea Express',
      'Freight: Normal',
      'Service: Frame, Insurance',
      'Remark: Fragile',
    ),
  ],
  [
    'shipment',
    'copy_shipment',
    block(
      ...shipment,
      'Warehouse: Dongguan',
      'Courier: Air',
      'Freight: Normal / Sensitive',
      'Service: -',
      'Remark: -',
    ),
    bare,
  ],
  [
    'localShipment',
    'copy_local_shipment',
    block(...shipment, 'Courier: Sea Express', 'Pickup Time: 2026-01-05'),
  ],
  ['localShipment', 'copy_local_shipment', block(...shipment, 'Courier: Air', 'Pickup Time: Drop-Off'), bare],
  ['localShipmentAddress', 'copy_pickup', pickup],
  ['localShipmentAddress', 'copy_shipping', shipping],
  ['localShipmentAddress', 'copy_local_shipment_address', `${pickup}\n\n${shipping}`],
  ['recipient', 'copy_recipient_name', 'Lumora Sdn. Bhd. (Mei Ling)'],
  ['recipient', 'copy_recipient_phone', '60123456789'],
  ['recipient', 'copy_recipient_address', '1 Jalan Satu Unit 3 47300 Petaling Jaya Selangor'],
  [
    'recipient',
    'copy_recipient',
    block(
      'Delivery',
      'Recipient: Lumora Sdn. Bhd. (Mei Ling)',
      'Delivery Address: 1 Jalan Satu Unit 3 47300 Petaling Jaya Selangor',
      'Contact: 60123456789',
    ),
  ],
  ['order', 'copy_order_no', 'S1'],
  ['order', 'copy_order', block('Order', 'Order No: S1')],
  ['item', 'copy_item_name', 'Earphones'],
  ['item', 'copy_order_no', ''],
])('%s: %s', (type, key, text, source = record) => expect(copyText(type, key, source)).toBe(text))

test('every choice of the text group is known', () => {
  // Both sides are sorted because only membership counts here. The spread makes a copy, as sorting
  // in place would change the order for everybody who uses `copyKeys`.
  expect([...copyKeys].sort()).toEqual(Object.keys(english.action_sheet).sort())
})
