import { computed, ref, shallowRef } from 'vue'
import { accepted, holding, orRenew } from '@/api/answer'
import { $http } from '@/api/client'
import type { ReadFailure } from '@/api/failure'
import { useAction } from '@/helpers/action'
import { errorDialog, tellFailure, tellReason } from '@/helpers/dialogs'
import { keepCurrent } from '@/helpers/on-show'
import { forThisMember, useLatest } from '@/helpers/while-here'
import { t } from '@/i18n'
import { open } from '@/navigation'
import {
  cartTotals,
  groupBySeller,
  mostLines,
  quantitiesOf,
  shortLines,
  type CartLine,
  type StoreGroup,
} from '@/records/cart'
import type { Decimal } from '@/records/money'
import { named } from '../refusal'

interface CartAnswer {
  shop_names: Omit<StoreGroup, 'items'>[]
  carts: CartLine[]
  exchange_rate?: Decimal
}

/** Lines that were on their way to the checkout: they come back ticked, once. */
const key = 'mercato-cart'
function takeHandedOver(): string[] {
  const ids = localStorage.getItem(key)?.split(',') ?? []
  localStorage.removeItem(key)
  return ids
}

const refusedFor =
  ({ product, name }: CartLine) =>
  (refusal: ReadFailure) =>
    tellReason(named(refusal, { ...product, product_name: name, min: product.min_order }))

/** The member's cart by seller, with what is ticked in it. */
export function useCart() {
  const latest = useLatest()
  const latestCount = useLatest()
  const removal = useAction({ isLasting: true })
  const busy = ref(false)
  const failed = ref(false)
  const isLoaded = ref(false)
  const rate = ref<Decimal>()
  const groups = shallowRef<StoreGroup[]>([])

  /** Lines that were removed: an answer that was on its way may still hold them. */
  const gone = new Set<number>()
  const group = (stores: CartAnswer['shop_names'], carts: CartLine[]) =>
    groupBySeller(
      stores,
      carts.filter(({ id }) => !gone.has(id)),
    )

  const lines = computed(() => groups.value.flatMap(({ items }) => items))
  const ticked = computed(() => lines.value.filter(({ isChecked }) => isChecked))
  const short = computed(() => new Set(groups.value.flatMap((group) => [...shortLines(group)])))
  const totals = computed(() => cartTotals(ticked.value))

  /** Changes some lines, and with them what follows from them. */
  const change = (edit: (line: CartLine) => CartLine) =>
    (groups.value = groups.value.map((group) => ({ ...group, items: group.items.map(edit) })))

  /** New lines in the place of those on show: the member's ticks stay. */
  function showAnew(stores: CartAnswer['shop_names'], carts: CartLine[]) {
    const shown = new Map(lines.value.map((line) => [line.id, line]))
    groups.value = group(stores, carts)
    change((line) => ({ ...line, isChecked: (shown.get(line.id) ?? line).isChecked }))
  }

  let running = Promise.resolve()
  /** Ends with the last quantity that is on its way: until then the service still tells the one before. */
  let counted: Promise<unknown> = Promise.resolve()

  async function ask() {
    await counted
    return latest(holding($http.get<CartAnswer>('shops/cart'), 'shop_names', 'carts'))
  }

  async function load() {
    busy.value = true
    failed.value = false
    try {
      const answer = await ask()
      const handedOver = takeHandedOver()
      groups.value = group(answer.shop_names, answer.carts)
      change((line) => (handedOver.includes(String(line.id)) ? { ...line, isChecked: true } : line))
      rate.value = answer.exchange_rate
      isLoaded.value = true
    } catch (cause) {
      failed.value = true
      if (isLoaded.value) tellFailure(cause)
    }
    busy.value = false
  }
  const getCart = () => (running = load())

  /** Once more, without a sign of it. */
  async function renew() {
    // What is on its way may be older than the change.
    while (busy.value) await running
    if (!isLoaded.value) return getCart()
    const before = counted
    const answer = await ask().catch(() => undefined)
    if (!answer) return
    // It may be older than a quantity that was changed meanwhile.
    if (counted !== before) return renew()
    showAnew(answer.shop_names, answer.carts)
    rate.value = answer.exchange_rate
  }
  keepCurrent(renew)

  function tick(chosen: CartLine[], isChecked: boolean) {
    localStorage.removeItem(key)
    change((line) => (chosen.includes(line) ? { ...line, isChecked } : line))
  }

  /** Each tap sends the whole cart; the answer to the last one counts. */
  async function adjustQuantity(changed: CartLine, by: 1 | -1) {
    change((line) => (line.id === changed.id ? { ...line, quantity: Math.max(line.quantity + by, 1) } : line))
    const form = { quantity: quantitiesOf(lines.value) }
    try {
      const asked = $http.post<{ success?: boolean; carts: CartLine[] }>('shops/cart/adjust-quantity', form, {
        isRepeatable: true,
      })
      counted = Promise.allSettled([counted, asked])
      const { carts } = await latestCount(forThisMember(holding(accepted(asked), 'carts')))
      showAnew(groups.value, carts)
    } catch (cause) {
      tellFailure(cause, refusedFor(changed))
    }
  }

  async function removeItem(line: CartLine) {
    const form = { id: line.id }
    const answer = await removal.act(
      () => orRenew(accepted($http.post<{ success?: boolean }>('shops/cart/remove-from-cart', form)), renew),
      refusedFor(line),
    )
    if (!answer) return
    gone.add(line.id)
    groups.value = group(groups.value, lines.value)
  }

  function checkout() {
    if (ticked.value.length > mostLines)
      return errorDialog(t('swal.title.oops'), t('swal.text.max30'), t('common.confirm'))
    const cids = ticked.value.map(({ id }) => id)
    localStorage.setItem(key, cids.join())
    void open('checkout', { params: { cids, quantity: quantitiesOf(ticked.value) } })
  }

  return {
    busy,
    failed,
    isLoaded,
    rate,
    groups,
    lines,
    ticked,
    short,
    totals,
    getCart,
    renew,
    tick,
    adjustQuantity,
    removeItem,
    checkout,
  }
}
