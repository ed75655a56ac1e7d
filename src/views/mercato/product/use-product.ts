import { computed, ref, shallowRef } from 'vue'
import { accepted, holding, orLook } from '@/api/answer'
import { $http } from '@/api/client'
import type { ReadFailure } from '@/api/failure'
import { path } from '@/api/path'
import { useAction } from '@/helpers/action'
import { errorDialog, tellReason } from '@/helpers/dialogs'
import { renewOnShow } from '@/helpers/on-show'
import { t } from '@/i18n'
import { open } from '@/navigation'
import {
  hasVariants,
  inspectionFee,
  onlyOptions,
  priceRange,
  totalPrice,
  type ShopProduct,
  type ShownPrice,
} from '@/records/product'
import { named } from '../refusal'
import { useChoice } from './use-choice'

interface Added {
  success?: boolean
  cart_quantity?: number
  cart_id?: number
}

interface Place {
  /** The product's platform. */
  source: () => string | undefined
  /** Whether a purchase says that it's none. */
  tellsNoPurchase?: boolean
  /** Runs before another screen opens. */
  leave?: () => void
}

export type ProductOnShow = ReturnType<typeof useProduct>

/** One product on show: what is chosen, what it costs, and the ways to keep or buy it. */
export function useProduct({ source, tellsNoPurchase, leave = () => {} }: Place) {
  const product = shallowRef<ShopProduct>()
  const item = () => product.value?.item
  const choice = useChoice(item)
  const quantity = ref(1)
  const remark = ref('')
  const adding = useAction()
  const is_submit = adding.busy
  const keeping = useAction()

  const price = computed<ShownPrice>(() => {
    const about = item()
    if (!about) return {}
    if (!hasVariants(about)) return totalPrice(about, undefined, quantity.value)
    const variant = choice.match.value?.variant
    return variant ? totalPrice(about, variant, quantity.value) : priceRange(choice.fitting.value)
  })
  /** In ringgit; nothing for goods that nobody inspects. */
  const inspection = computed(() => {
    const rules = product.value?.check_service_rules
    return rules ? inspectionFee(rules, price.value.cny ?? 0) : undefined
  })

  /** The quantity and the remark stay from one product to the next. */
  function show(loaded: ShopProduct) {
    product.value = loaded
    choice.start(onlyOptions(loaded.item))
  }

  function reset() {
    product.value = undefined
    quantity.value = 1
    remark.value = ''
  }

  /** Once the product is closed, or another one takes its place, nothing that is on its way counts any more. */
  function forget() {
    adding.forget()
    keeping.forget()
  }

  function tellRefusal(refusal: ReadFailure) {
    const about = { source: source(), product_name: item()?.name, min: product.value?.min_order }
    tellReason(named(refusal, about), t('common.ok'))
  }

  /** Tells whether the product can be bought as it's chosen. */
  function checkItem() {
    if (!choice.isComplete.value) alert('swal.title.choose_style', 'swal.text.choose_style')
    else if (product.value?.is_blocked) alert('swal.title.not_found', 'swal.text.item_error')
    else return !hasVariants(item()!) || Boolean(choice.match.value)
    return false
  }

  async function add(is_purchase?: boolean) {
    const { source_id } = item()!
    const form = {
      sku_properties: hasVariants(item()!) ? choice.match.value!.key : null,
      quantity: quantity.value,
      is_purchase,
      remark: remark.value || null,
    }
    const call = path`shops/items/${source_id}/add-to-cart`
    const answer = await adding.act(() => {
      const asked = send(call, form)
      // The way on to the checkout needs its line.
      return orLook(is_purchase ? holding(asked, 'cart_id') : asked, viewCart)
    }, tellRefusal)
    if (answer && product.value) product.value = { ...product.value, cart_quantity: answer.cart_quantity }
    return answer
  }

  function viewCart() {
    leave()
    void open('shopping-cart')
  }

  async function addToCart() {
    if (is_submit.value || !checkItem()) return
    if (!(await add(tellsNoPurchase ? false : undefined))) return
    errorDialog(
      t('swal.title.added_to_cart'),
      t('swal.text.added_to_cart'),
      t('common.view_shopping_cart'),
      viewCart,
      t('common.continue_shopping'),
    )
  }

  async function purchase() {
    if (is_submit.value || !checkItem()) return
    const min = product.value!.min_order
    if (min && min > quantity.value)
      return errorDialog(
        t('swal.title.oops'),
        t('swal.text.min_order', { min, product_name: '' }),
        t('common.ok'),
      )
    const pieces = quantity.value
    const added = await add(true)
    if (!added) return
    leave()
    void open('checkout', { params: { cids: [added.cart_id], quantity: { [added.cart_id!]: pieces } } })
  }

  /** Tells whether it was changed. */
  async function addOrRemoveFavourite() {
    const { id, is_favourite, item: about } = product.value!
    const call = is_favourite
      ? path`shops/favourite/${id}/remove-from-favourite`
      : path`shops/items/${about.source_id}/add-to-favourite`
    const answer = await keeping.act(() => send(call, {}), tellRefusal)
    if (!answer || product.value?.id !== id) return false
    product.value = { ...product.value, is_favourite: !is_favourite }
    return true
  }

  return {
    ...choice,
    product,
    quantity,
    remark,
    price,
    inspection,
    is_submit,
    show,
    reset,
    forget,
    viewCart,
    addToCart,
    purchase,
    addOrRemoveFavourite,
  }
}

/** A cart or favourites may be on view below, or by then: they hear of it though nobody waits for the answer any more. */
const send = (call: string, form: object) =>
  accepted($http.post<Added>(call, form)).finally(() => renewOnShow())

const alert = (title: string, text: string) => errorDialog(t(title), t(text), t('common.ok'))

/** For an option that is sold out. */
export const tellSoldOut = () => alert('swal.title.oops', 'swal.text.out_stock')
