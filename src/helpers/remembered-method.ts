/*
 * Keeps the last payment method in local storage, and checks it again when it is read.
 */
import { isBank, isRemembered, isStartable, type PaymentMethod } from '@/records/payment'

/** The next payment begins with the same method. */
export function rememberMethod(method: PaymentMethod) {
  // Cleared first, or a bank's mark would outlast the change to another method.
  localStorage.removeItem('is_fpx')
  if (!isRemembered(method)) return
  localStorage.setItem('payment_method', method)
  if (isBank(method)) localStorage.setItem('is_fpx', 'true')
}

export function rememberedMethod(): PaymentMethod | undefined {
  const method = localStorage.getItem('payment_method')
  return method && isStartable(method) && isRemembered(method) ? method : undefined
}
