/*
 * Composes the text for a choice in two steps: a table finds the composer by type and key, and the
 * composer builds the text from the record. A type may have an `other` composer for keys it
 * doesn't list; without one such a key gives an empty text. Longer texts share one layout of
 * title, rule and labelled lines, whose labels are translated at the moment of copying. A tapped
 * card goes the same way and only has its rule lengthened afterwards.
 */
import dayjs from 'dayjs'
import { t } from '@/i18n'
import { addressParts, recipientName } from '@/records/address'

/**
 * All fields are optional, so `{}` can stand for an address the record doesn't have.
 */
interface Address {
  company?: string | null
  name?: string | null
  address_1?: string | null
  address_2?: string | null
  postal_code?: string | null
  city?: string | null
  province?: string | null
  country?: string | null
  phone?: string | null
}

/** What the sheet copies from: a shipment, a local shipment, an order or an item. */
export interface CopySource {
  name?: string | null
  order_no?: string | null
  remark?: string | null
  services?: { name?: string }[] | null
  warehouse?: { name_locale?: string } | null
  /**
   * `is_sensitive` becomes the last part of a text key, as in `shipments.sensitive.0`, so each
   * value in use needs its own text.
   */
  courier?: { name?: string; is_sensitive?: number } | null
  pickup_at?: string | null
  shipping_address?: Address | null
  pickup_address?: Address | null
}

/**
 * A new type also needs an entry in `texts`, which the `Record` there enforces.
 */
export type CopyType = 'shipment' | 'localShipment' | 'localShipmentAddress' | 'recipient' | 'order' | 'item'

/** The order in which the choices stand, whoever offers them. */
export const copyKeys = [
  'copy',
  'copy_order_no',
  'copy_total_price',
  'copy_pickup',
  'copy_shipping',
  'copy_shipment_no',
  'copy_shipment',
  'copy_recipient_name',
  'copy_recipient_phone',
  'copy_recipient_address',
  'copy_recipient',
  'copy_order',
  'copy_local_shipment_no',
  'copy_local_shipment',
  'copy_local_shipment_address',
  'copy_track_no',
  'copy_tracking',
  'copy_item_name',
] as const
/**
 * Derived from the list, so a key added there is at once allowed here. Its label must be added to
 * the language file's `action_sheet` too, as a test compares the two.
 */
export type CopyKey = (typeof copyKeys)[number]

type Text = string | null | undefined
/**
 * The label is a text key that `block` translates; the value is written as it is, or as nothing
 * when it is missing.
 */
type Line = [label: string, value: Text]

/** A title with labelled lines below it. */
const block = (title: string, lines: Line[]) =>
  [t(title), '='.repeat(27), ...lines.map(([label, value]) => `${t(label)}: ${value ?? ''}`)].join('\n')

const withoutCountry = (address: Address) => addressParts(address, { isAtHome: true }).join(' ')

/**
 * `line` defaults to the address with its country; a caller that wants it otherwise passes its
 * own.
 */
const addressBlock = (title: string, address: Address, line = addressParts(address).join(' ')) =>
  block(title, [
    ['shipments.recipient', recipientName(address)],
    ['shipments.address', line],
    ['shipments.phone', address.phone],
  ])

const shipmentNumber = ({ order_no }: CopySource): Line => [
  'shipments.shipments_details.shipments_no',
  order_no,
]
const courierName = ({ courier }: CopySource): Line => ['shipments.shipments_details.courier', courier?.name]

/**
 * `||` is needed for the "-": an empty service list joins to an empty text, which `??` would let
 * through. Without a courier the freight label stands with nothing after it.
 */
const shipment = (source: CopySource) =>
  block('shipments.shipments_details.title', [
    shipmentNumber(source),
    ['shipments.shipments_details.warehouse', source.warehouse?.name_locale],
    courierName(source),
    [
      'shipments.shipments_details.freight',
      source.courier && t(`shipments.sensitive.${source.courier.is_sensitive}`),
    ],
    ['shipments.shipments_details.service', source.services?.map(({ name }) => name).join(', ') || '-'],
    ['shipments.shipments_details.remark', source.remark || '-'],
  ])

/**
 * Only the day is kept: "2026-01-05 14:00:00" is written as "2026-01-05". No pickup time means the
 * parcel is dropped off.
 */
const localShipment = (source: CopySource) =>
  block('shipments.shipments_details.title', [
    shipmentNumber(source),
    courierName(source),
    [
      'local_shipment_detail.pickup_time',
      source.pickup_at ? dayjs(source.pickup_at).format('YYYY-MM-DD') : t('local_shipment_detail.dropoff'),
    ],
  ])

/**
 * A missing address is passed on as an empty one, so the title and labels are still written.
 */
const pickup = ({ pickup_address }: CopySource) =>
  addressBlock('local_shipment_detail.pickup_detail', pickup_address ?? {})
const shipping = ({ shipping_address }: CopySource) =>
  addressBlock('local_shipment_detail.shipping_detail', shipping_address ?? {})

type Compose = (source: CopySource) => Text
/**
 * `other` answers for every key that the type doesn't list.
 */
type Texts = Partial<Record<CopyKey, Compose>> & { other?: Compose }

const orderNumber: Compose = ({ order_no }) => order_no
/**
 * Shared by both shipment types, so either accepts both long texts. Any other key, such as
 * `copy_shipment_no`, gives the bare order number.
 */
const shipments: Texts = { copy_shipment: shipment, copy_local_shipment: localShipment, other: orderNumber }

const texts: Record<CopyType, Texts> = {
  shipment: shipments,
  localShipment: shipments,
  localShipmentAddress: {
    copy_pickup: pickup,
    copy_shipping: shipping,
    // Reached by `copy_local_shipment_address`, for one: both blocks, with an empty line between
    // them.
    other: (source) => `${pickup(source)}\n\n${shipping(source)}`,
  },
  recipient: {
    copy_recipient_name: ({ shipping_address }) => recipientName(shipping_address ?? {}),
    // There is no `other` for a recipient, so a key missing from this group copies nothing; a
    // missing address does the same here.
    copy_recipient_phone: ({ shipping_address }) => shipping_address?.phone,
    copy_recipient_address: ({ shipping_address }) => withoutCountry(shipping_address ?? {}),
    // The third argument replaces the default line, which would name the country.
    copy_recipient: ({ shipping_address }) =>
      addressBlock(
        'shipments.shipments_details.delivery_details',
        shipping_address ?? {},
        withoutCountry(shipping_address ?? {}),
      ),
  },
  order: {
    copy_order: ({ order_no }) =>
      block('mercato_order_details.title', [['mercato_order_details.order_no', order_no]]),
    other: orderNumber,
  },
  item: { copy_item_name: ({ name }) => name },
}

/** What a tap on a card copies: the same text under a longer line. */
export const cardText = (type: CopyType, key: CopyKey, source: CopySource) =>
  copyText(type, key, source).replace(/={27}/, '='.repeat(36))

/** What a choice puts on the clipboard; empty when the record has nothing to copy for it. */
export const copyText = (type: CopyType, key: CopyKey, source: CopySource): string =>
  (texts[type][key] ?? texts[type].other)?.(source) ?? ''
