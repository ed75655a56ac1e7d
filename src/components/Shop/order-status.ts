/*
 * Gives an order's status as text, with the status as fallback.
 */
import { textOr } from '@/i18n'
import type { ShopOrder } from '@/records/order'

export const orderStatus = ({ status = '' }: ShopOrder) => textOr(`shop.statuses.${status}`, status)
