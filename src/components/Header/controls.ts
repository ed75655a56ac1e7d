/*
 * Describes the header's icon buttons as data, grouped by where they stand, so that the header can
 * draw them from lists. An entry is shown by the switch in `prop` and then either emits its
 * `event` or calls its `run`. Within a group the order of the array is the order of the entries,
 * and `controls` joins the groups for whoever needs them all at once.
 */
import { scanner } from '@/helpers/scanner'
import { lazyTrans, t } from '@/i18n'
import { open, openPath } from '@/navigation'

/** An icon button of the header: it tells the screen by `event`, or does by itself what `run` says. */
export interface Control {
  /** The header's switch that shows it. */
  prop: string
  icon: string
  /** What a screen reader calls it. */
  name: () => string
  /** A small second icon in the first one's corner, or in its middle. */
  corner?: string
  /**
   * Drawn over the centre of `icon`, as the barcode is inside the frame of `qrlogin`.
   */
  middle?: string
  /**
   * Not unique: `share` and `filter_type` both use `iconClick`, and `feedback_form` and
   * `group_discount_form` both use `openModal`, so a listener can't tell from the event alone
   * which icon was pressed.
   */
  event?: string
  /**
   * Receives the path of the help article; entries that lead elsewhere ignore it.
   */
  run?: (helpPath: string) => unknown
}

/**
 * Has no `prop` and no action, so each entry that spreads it must add its own switch and either
 * `run` or `event`.
 */
const help = { icon: 'far fa-circle-question', name: () => t('common.help') }
/**
 * An empty path ends at `&&`, so pressing a help icon without an article opens nothing.
 */
const openHelp = (path: string) => path && openPath(path)
/**
 * Shared by `notification_left` and `notification`, which differ in their place and switch but
 * open the same page.
 */
const notifications = {
  icon: 'far fa-bell',
  name: () => t('navigation.notification'),
  run: () => open('notification'),
}

/**
 * `as const` keeps each `prop` and `event` as a literal type, while `satisfies` still checks the
 * entries against `Control`. Annotating the array as `Control[]` would widen them to plain
 * strings.
 */
export const beforeTitle = [
  { prop: 'user_profile', icon: 'far fa-user', name: () => t('navigation.profile'), event: 'buttonProfile' },
  {
    prop: 'qrlogin',
    icon: 'fas fa-expand',
    middle: 'fas fa-barcode',
    // A function, like the other names, so the text is looked up when it is asked for and not once
    // when the module loads.
    name: () => lazyTrans('扫码登录', 'Scan to log in'),
    run: () => scanner('qrlogin'),
  },
  { prop: 'notification_left', ...notifications },
] as const satisfies readonly Control[]

export const besideTitle = [
  { prop: 'question', ...help, run: openHelp },
  { prop: 'view_help_info', ...help, event: 'viewHelpInfo' },
  { prop: 'feedback_form', ...help, event: 'openModal' },
] as const satisfies readonly Control[]

export const beforeSearch = [
  { prop: 'share', icon: 'fas fa-share-nodes', name: () => t('common.share'), event: 'iconClick' },
  { prop: 'bookmark', icon: 'fas fa-bookmark', name: () => t('community.bookmark'), event: 'bookmark' },
  { prop: 'notification', ...notifications },
  {
    prop: 'cart',
    icon: 'fas fa-cart-shopping',
    name: () => t('common.view_shopping_cart'),
    run: () => open('shopping-cart'),
  },
  { prop: 'edit', icon: 'fas fa-pen', name: () => lazyTrans('编辑', 'Edit'), event: 'edit' },
  { prop: 'createPost', icon: 'fas fa-plus', name: () => t('community.new_post'), event: 'createPost' },
] as const satisfies readonly Control[]

export const afterSearch = [
  {
    prop: 'view_history',
    icon: 'fas fa-clock-rotate-left',
    name: () => t('common.tab.history'),
    event: 'viewHistory',
  },
  { prop: 'view_question', ...help, run: openHelp },
  { prop: 'filter_type', icon: 'fas fa-filter', name: () => t('wallet.filter'), event: 'iconClick' },
  { prop: 'button_delete', icon: 'far fa-trash-can', name: () => t('common.delete'), event: 'buttonDelete' },
  {
    prop: 'button_tracking',
    icon: 'fas fa-truck',
    name: () => t('parcels.tracking_info'),
    event: 'buttonTracking',
  },
] as const satisfies readonly Control[]

export const afterMenu = [
  {
    prop: 'view_local_shipment',
    icon: 'fas fa-truck',
    corner: 'fas fa-clock',
    name: () => t('local_shipment.title'),
    event: 'viewLocalShipment',
  },
  {
    prop: 'is_more_action',
    icon: 'fas fa-ellipsis-vertical',
    name: () => lazyTrans('更多', 'More'),
    event: 'buttonMoreAction',
  },
  { prop: 'group_discount_form', ...help, event: 'openModal' },
] as const satisfies readonly Control[]

/**
 * Spreading the constant groups keeps their literal types, so the names of switches and events can
 * be derived from this list.
 */
export const controls = [...beforeTitle, ...besideTitle, ...beforeSearch, ...afterSearch, ...afterMenu]
