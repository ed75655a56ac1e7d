import { ref } from 'vue'
import { $http } from '@/api/client'
import { query } from '@/api/path'
import { usePagedList, type PagedAnswer } from '@/helpers/paged-list'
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
  const samples = ref<string[]>([])
  const cart_quantity = ref(0)
  const popular = usePagedList<ProductCard, ShopAnswer>({
    load: (page) => $http.get(`shops${query({ page })}`),
    rows: ({ popular_items }) => popular_items?.map(asCard),
    rowKey: ({ key }) => key,
    halfEnd: 'after-first-page',
    isUnchanging: true,
    answered(answer) {
      samples.value = answer.shop_search_results ?? []
      cart_quantity.value = answer.cart_quantity ?? 0
      localStorage.setItem('cart_quantity', JSON.stringify(cart_quantity.value))
    },
  })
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
