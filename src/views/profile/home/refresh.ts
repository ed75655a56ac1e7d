import { ref } from 'vue'
import { $http } from '@/api/client'
import { useLatest } from '@/helpers/while-here'
import { session } from '@/session'
import { store } from '@/store'

interface Profile {
  point?: number
  credit?: number
  available_coupons_count?: number
  cart_quantity?: number | null
}

/**
 * Brings the counters up to date. What the store knows stands until then, and stays without an answer. Gives the
 * number of items in the cart, which the store doesn't know.
 */
export function refreshProfile() {
  const cart_quantity = ref(0)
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
    cart_quantity.value = profile.cart_quantity ?? 0
    // The dashboard's cart shows it.
    localStorage.setItem('cart_quantity', JSON.stringify(cart_quantity.value))
  }
  latest($http.get<Profile>('profile')).then(take, () => {})
  return cart_quantity
}
