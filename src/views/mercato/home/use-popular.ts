/*
 * Loads the popular products page by page and takes the sample searches and the size of the cart
 * from the same answers. The first page is asked for as soon as usePopular is called. The callback
 * given to keepCurrent asks for page 1 too, but passes it only to count, and its failures are
 * dropped without a word.
 */
import { ref } from 'vue'
import { $http } from '@/api/client'
import { query } from '@/api/path'
import { keepCurrent } from '@/helpers/on-show'
import { usePagedList, type PagedAnswer } from '@/helpers/paged-list'
import { useLatest } from '@/helpers/while-here'
import type { ProductCard } from './product-card'

interface PopularItem {
  id: number
  source: string
  source_id: string
  image?: string | null
  name?: string
  cny_price?: string | number
}

interface ShopAnswer extends PagedAnswer {
  popular_items?: PopularItem[]
  shop_search_results?: string[]
  cart_quantity?: number
}

/** What members buy most, with what else the shop tells on its first page. */
export function usePopular() {
  const latest = useLatest()
  const samples = ref<string[]>([])
  const cart_quantity = ref(0)

  const ask = (page: number) => $http.get<ShopAnswer>(`shops${query({ page })}`)
  function count(answer: ShopAnswer) {
    // An answer without a cart_quantity counts as 0, both here and in localStorage.
    cart_quantity.value = answer.cart_quantity ?? 0
    localStorage.setItem('cart_quantity', JSON.stringify(cart_quantity.value))
  }
  // The products stay as they are, whatever a member puts into the cart.
  keepCurrent(() =>
    latest(ask(1))
      .then(count)
      .catch(() => {}),
  )

  const popular = usePagedList<ProductCard, ShopAnswer>({
    load: ask,
    rows: ({ popular_items }) => popular_items?.map(asCard),
    rowKey: ({ key }) => key,
    halfEnd: 'after-first-page',
    isUnchanging: true,
    // An answer without shop_search_results empties the samples.
    answered(answer) {
      samples.value = answer.shop_search_results ?? []
      count(answer)
    },
  })
  // Not waited for, so the caller gets the list at once and the rows arrive later.
  void popular.next()
  return { popular, samples, cart_quantity }
}

const asCard = ({ id, source, source_id, image, name, cny_price }: PopularItem): ProductCard => ({
  key: id,
  source,
  source_id,
  image,
  name,
  price: cny_price,
})
