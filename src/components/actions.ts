/*
 * What the header's action menu and the floating button's menu offer, in the order of both. Each menu shows the
 * actions whose switch (`prop`) its screen has set, and tells the screen by `event`.
 */
export interface Action {
  /**
   * Stays a literal name in each row, and `switches` makes an object key of it, so two rows of one
   * menu with the same `prop` would collapse into a single switch.
   */
  prop: string
  /**
   * Handed on letter for letter by `plainEvents`, so a listener has to match uneven spellings such
   * as `buttonDownloadeLabel` exactly.
   */
  event: string
  /**
   * A key of the texts, not the words themselves. Rows of the header alone carry `fab.` keys as
   * well.
   */
  text: string
  /** An icon's classes, or a picture ("static/…"). */
  icon: string
  /**
   * Either `true` or left out. The rows that cancel a shipment or an order have it;
   * `delete_parcel` doesn't.
   */
  isCancel?: true
  /** Offered in this menu alone. */
  only?: 'header' | 'fab'
  /** What the floating button words or draws differently. */
  fab?: Partial<Pick<Action, 'text' | 'icon'>>
}

// prettier-ignore
const actions = [
  { prop: 'add_parcel', event: 'buttonAddParcel', text: 'fab.add_new_parcel', icon: 'fas fa-circle-plus' },
  { prop: 'submit_parcel', event: 'buttonSubmitParcel', text: 'fab.submit_parcel', icon: 'fas fa-box' },
  { prop: 'direct_delivery', event: 'buttonDirectDelivery', text: 'fab.direct_delivery', icon: 'static/express-delivery.svg', only: 'fab' },
  { prop: 'edit_parcel', event: 'buttonEditParcel', text: 'fab.edit_parcel', icon: 'fas fa-pen' },
  { prop: 'cancel_shipment', event: 'buttonCancelShipment', text: 'fab.cancel_shipments', icon: 'fas fa-ban', isCancel: true },
  { prop: 'cancel_order', event: 'buttonCancelOrder', text: 'fab.cancel_order', icon: 'fas fa-xmark', isCancel: true },
  { prop: 'download_pdf', event: 'buttonDownloadPDF', text: 'fab.download_invoice', icon: 'fas fa-file-invoice-dollar' },
  { prop: 'download_elabel', event: 'buttonDownloadeLabel', text: 'fab.download_elabel', icon: 'fas fa-download' },
  { prop: 'print_invoice', event: 'buttonPrintInvoice', text: 'fab.print_invoice', icon: 'fas fa-print', only: 'header' },
  { prop: 'tracking_parcel', event: 'buttonTrackingParcel', text: 'fab.tracking_parcel', icon: 'fas fa-truck' },
  { prop: 'submit_enquiry', event: 'buttonSubmitEnquiry', text: 'fab.submit_enquiry', icon: 'fas fa-circle-question', fab: { text: 'fab.contact_cs' } },
  { prop: 'apply_after_sale', event: 'buttonApplyAfterSale', text: 'fab.apply_after_sale', icon: 'fas fa-comment-dollar' },
  { prop: 'comment', event: 'buttonComment', text: 'fab.review_shipment', icon: 'fas fa-star' },
  { prop: 'autopay', event: 'buttonAutopay', text: 'fab.autopay', icon: 'static/autopay_black.png', fab: { icon: 'static/autopay_white.png' } },
  { prop: 'delete_parcel', event: 'buttonDeleteParcel', text: 'fab.delete_parcel', icon: 'fas fa-trash-can' },
  { prop: 'apply_discount', event: 'buttonApplyDiscount', text: 'fab.apply_discount', icon: 'fas fa-ticket' },
  { prop: 'change_address_and_courier', event: 'buttonChangeAddressAndCourier', text: 'fab.change_address_and_courier', icon: 'fas fa-map-location-dot', only: 'fab' },
  { prop: 'my_post', event: 'buttonMyPost', text: 'fab.view_my_post', icon: 'fas fa-comment', only: 'header' },
  { prop: 'parcel_detail', event: 'buttonParcelDetail', text: 'fab.parcel_detail', icon: 'fas fa-box', only: 'header' },
  { prop: 'shipment_detail', event: 'buttonShipmentDetail', text: 'fab.shipment_detail', icon: 'fas fa-truck-fast', only: 'header' },
  { prop: 'order_detail', event: 'buttonOrderDetail', text: 'fab.order_detail', icon: 'fas fa-truck-fast', only: 'header' },
  { prop: 'share_link', event: 'buttonShare', text: 'fab.share', icon: 'fas fa-share-nodes', only: 'header' },
  { prop: 'share_product_link', event: 'buttonShareProduct', text: 'fab.share_product', icon: 'fas fa-share-nodes', only: 'header' },
  { prop: 'download_agreement', event: 'buttonDownloadAgreement', text: 'fab.download_agreement', icon: 'fas fa-download', only: 'header' },
] as const satisfies readonly Action[]

/** What a menu needs to show an action. */
export type MenuEntry = Omit<Action, 'event'>

/**
 * The union of the literal row types. `as const` keeps each name as a literal and `satisfies`
 * checks the shape without widening it; annotating the list as `Action[]` would turn the names
 * into plain strings.
 */
type Row = (typeof actions)[number]
/**
 * Drops the rows marked for the other menu; a row without `only` doesn't match the excluded shape
 * and stays. `Offered<'fab'>` thus knows `add_parcel` but not `direct_delivery`. `prop` and
 * `event` are two separate unions, so the type doesn't tie a switch to its own event.
 */
type Offered<Other> = Action & Pick<Exclude<Row, { only: Other }>, 'prop' | 'event'>

/**
 * The default makes a row without `only` count as belonging to whichever menu is asked for. The
 * cast is needed because some literal row types have no `only` to destructure. Filtering keeps the
 * order of the list.
 */
const offeredIn = (menu: Action['only']) =>
  (actions as readonly Action[]).filter(({ only = menu }) => only === menu)

/**
 * The filter returns plain `Action`s, so the cast brings the literal names back. It takes the name
 * of the other menu, and the compiler can't check that it fits the argument of `offeredIn`.
 */
export const headerActions = offeredIn('header') as Offered<'fab'>[]
/**
 * The later spread wins: `submit_enquiry` gets the text `fab.contact_cs` and keeps its icon, while
 * `autopay` keeps its text and gets the white picture. Without `fab` nothing is overridden. Copies
 * are made, so the rows shared with the header stay as they are.
 */
export const fabActions = offeredIn('fab').map((action) => ({
  ...action,
  ...action.fab,
})) as Offered<'header'>[]

/** A switch for each row, for `defineProps`. */
export const switches = <Name extends string>(rows: readonly { prop: Name }[]) =>
  Object.fromEntries(rows.map(({ prop }) => [prop, Boolean])) as Record<Name, BooleanConstructor>

/** The events of the rows, each without an argument, for `defineEmits`. */
export const plainEvents = <Name extends string>(rows: readonly { prop: string; event?: Name }[]) =>
  Object.fromEntries(rows.flatMap(({ event }) => (event ? [[event, () => true]] : []))) as Record<
    Name,
    () => true
  >
