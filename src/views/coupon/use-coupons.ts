/*
 * Loads coupons page by page through the shared list.
 */
import { $http } from '@/api/client'
import { query } from '@/api/path'
import { usePagedList, type PagedAnswer } from '@/helpers/paged-list'
import type { Coupon } from '@/records/coupon'

/** The member's coupons of one kind. */
export const useCoupons = (type: () => string) =>
  usePagedList<Coupon, PagedAnswer & { coupons?: { data?: Coupon[] } }>({
    // The kind is a function, read at each request, so a changed kind counts from the next load
    // on.
    load: (page) => $http.get(`coupons${query({ type: type(), page })}`),
    rows: ({ coupons }) => coupons?.data,
    rowKey: ({ id }) => id,
    halfEnd: 'after-first-page',
    staysOpen: true,
  })
