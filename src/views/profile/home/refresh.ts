import { $http } from '@/api/client'
import { useLatest } from '@/helpers/while-here'
import { session } from '@/session'
import { store } from '@/store'

interface Profile {
  point?: number
  credit?: number
  available_coupons_count?: number
  cart_quantity?: number
}

/** Brings the counters up to date. What the store knows stands until then, and stays without an answer. */
export function refreshProfile() {
  const latest = useLatest()
  const { token } = session

  function take(profile: Profile | null) {
    // The member may be on the way out already.
    if (!profile || session.token !== token) return
    const { member } = store
    store.setMember({
      ...member,
      point: profile.point ?? member.point,
      credit: profile.credit ?? member.credit,
      available_coupons_count: profile.available_coupons_count ?? member.available_coupons_count,
    })
    // The dashboard's cart shows it.
    if (profile.cart_quantity !== undefined)
      localStorage.setItem('cart_quantity', JSON.stringify(profile.cart_quantity))
  }
  latest($http.get<Profile>('profile')).then(take, () => {})
}
