/*
 * Works out the sum to pay from the loaded wallet and bill and from the refs that the page writes
 * to. It runs from `owed` over the wallet's `share` to `amount`, and on to `total`, which depends
 * on the method. Without a bill the keyed sum is the amount.
 */
import { computed, ref, shallowRef, type Ref } from 'vue'
import { owedFor, walletShare, type Bill } from '@/records/bill'
import { decimal, plainNumber } from '@/records/money'
import {
  totalOf,
  withRecurringDiscount,
  type LinkedAccount,
  type PaymentMethod,
  type SavedCard,
} from '@/records/payment'
import type { WalletAnswer } from './use-bill'

/** What is paid, how, and what it comes to. Every sum is worked out from what the member sees. */
export function usePrice(data: Ref<{ wallet: WalletAnswer; bill?: Bill } | undefined>, isPickup: boolean) {
  const bill = computed(() => data.value?.bill)
  const credit = computed(() => data.value?.wallet.credit ?? 0)

  const keyed = ref(20)
  const method = ref<PaymentMethod>()
  const card = shallowRef<SavedCard>()
  const account = shallowRef<LinkedAccount>()
  const donation = ref<string>()

  const owed = computed(() => (bill.value ? owedFor(bill.value, isPickup) : 0))
  const share = computed(() => (bill.value ? walletShare(owed.value, credit.value, bill.value) : 0))

  // Owed 30 with a share of 12 leaves 18, and a donation of 0.20 makes it 18.20. The discount
  // comes before the donation, so it doesn't lessen what is given.
  const amount = computed(() => {
    if (!bill.value) return keyed.value
    const rest = plainNumber(owed.value - share.value)
    const isDiscounted = method.value === 'recurring' && bill.value.is_recurring
    const price = isDiscounted ? withRecurringDiscount(rest) : rest
    return plainNumber(price + decimal(donation.value))
  })
  const total = computed(() => totalOf(method.value, amount.value, !bill.value))

  return { bill, credit, keyed, method, card, account, donation, owed, share, amount, total }
}
export type Price = ReturnType<typeof usePrice>
