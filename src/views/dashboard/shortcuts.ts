/*
 * Describes the dashboard's shortcuts as plain data: a label, an icon and what a tap does. Labels,
 * counts and the online mark are read when dashboardShortcuts is called, so a later change shows
 * only after another call. The cart's count is handed in by the caller; lastCartQuantity reads the
 * stored one and gives 0 when it is absent or not a number.
 */
import { openChannel } from '@/helpers/channels'
import { t } from '@/i18n'
import { open } from '@/navigation'
import { store } from '@/store'

/**
 * One tile of a slide. The optional fields are marks on it, and most tiles have none.
 */
export interface DashboardShortcut {
  label: string
  /**
   * Either Font Awesome classes, such as "fas fa-truck", or the path of a picture under static/.
   */
  icon: string
  run: () => unknown
  /**
   * Set for the parcels and the cart only, and 0 is passed on like any other number.
   */
  count?: number
  /**
   * Comes from the store's is_pending_claimed, and only the parcels' tile carries it.
   */
  urgent?: boolean
  /**
   * Belongs to the four channels for talking to somebody; they share one value.
   */
  status?: 'online' | 'offline'
}

/**
 * Each name serves three times: in the label's key, in the picture's file name and as the shop's
 * parameter. The four fill half of the second slide, so another one would make nine tiles there.
 */
const sources = ['taobao', 'PDD', 'douyin', '1688']
/**
 * Returns a function, so nothing opens while the tiles are being built. go('mercato', 'PDD') opens
 * the shop with { source: 'PDD' }, go('mercato') with no parameters.
 */
const go = (name: string, source?: string) => () => open(name, { params: source ? { source } : {} })

/** How many items lay in the cart when the shop or the profile last told. */
export const lastCartQuantity = () => parseInt(localStorage.getItem('cart_quantity') ?? '') || 0

/** The ways into the app, eight to a slide: the parcels' way home, the shop, and whoever helps. */
export function dashboardShortcuts(cart_quantity: number, isOnline: boolean): DashboardShortcut[][] {
  const status = isOnline ? 'online' : 'offline'
  return [
    [
      {
        label: t('dashboard.parcel'),
        icon: 'fas fa-boxes-stacked',
        run: go('parcels'),
        count: store.parcelQuantity,
        urgent: Boolean(store.is_pending_claimed),
      },
      { label: t('dashboard.shipment'), icon: 'fas fa-truck-fast', run: go('shipments') },
      { label: t('dashboard.wallet'), icon: 'fas fa-wallet', run: go('wallet') },
      { label: t('taobao.one_click_add'), icon: 'static/taobao-one-click-add.png', run: go('taobao') },
      { label: t('dashboard.calculator'), icon: 'fas fa-calculator', run: go('shipping-fee-calculator') },
      { label: t('dashboard.warehouse_address.title'), icon: 'fas fa-warehouse', run: go('warehouse') },
      { label: t('dashboard.local_shipment'), icon: 'fas fa-truck', run: go('local-shipment') },
      { label: t('dashboard.cashback'), icon: 'static/taobao-cashback.png', run: go('cashback') },
    ],
    [
      ...sources.map((source) => ({
        label: t(`shop.source.${source}`),
        icon: `static/${source}.png`,
        run: go('mercato', source),
      })),
      { label: t('dashboard.looking_around'), icon: 'fas fa-bag-shopping', run: go('mercato') },
      { label: t('dashboard.order'), icon: 'fas fa-clipboard-list', run: go('mercato-order') },
      {
        label: t('dashboard.cart'),
        icon: 'fas fa-cart-shopping',
        run: go('shopping-cart'),
        count: cart_quantity,
      },
      { label: t('dashboard.favourite'), icon: 'fas fa-heart', run: go('favourite') },
    ],
    [
      {
        label: t('navigation.customer_service'),
        icon: 'fas fa-headset',
        // Wrapped in a function like those from go, so that the channel opens at the tap and not
        // while the list is built.
        run: () => openChannel('crisp'),
        status,
      },
      {
        label: t('navigation.whatsapp'),
        icon: 'fab fa-whatsapp',
        run: () => openChannel('whatsapp'),
        status,
      },
      { label: 'Messenger', icon: 'fab fa-facebook-messenger', run: () => openChannel('messenger'), status },
      { label: t('navigation.call'), icon: 'fas fa-phone', run: () => openChannel('call'), status },
      { label: t('navigation.enquiry'), icon: 'fas fa-ticket', run: go('ticket') },
      { label: t('navigation.apply_after_sale'), icon: 'fas fa-comment-dollar', run: go('after-sales') },
      { label: t('navigation.suggestion_box'), icon: 'fas fa-box-archive', run: go('suggestion-box') },
      { label: t('navigation.appointment'), icon: 'fas fa-calendar-check', run: go('appointment') },
    ],
  ]
}
