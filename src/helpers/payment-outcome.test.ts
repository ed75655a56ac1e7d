/*
 * Tells failed and page outcomes through `usePaymentOutcome` and reads the dialog that comes of
 * them. `tell` sets the scene, with the member still on the top-up screen or gone to the
 * dashboard; the tests then press a button and look at where it leads.
 */
import { flushPromises } from '@vue/test-utils'
import { beforeEach, expect, test, vi } from 'vitest'
import { effectScope } from 'vue'
import { playService } from '@/api/service.testing'
import { open, place } from '@/navigation'
import { phone } from '@/phone/stand-in'
import { dialogBoxes } from './dialogs'
import { press, shownDialog } from './dialogs.testing'
import type { Outcome } from './payment'
import { usePaymentOutcome } from './payment-outcome'

vi.mock('@/routes')
beforeEach(() => void (dialogBoxes.length = 0))

async function tell(outcome: Outcome, hasLeft: boolean) {
  await open('wallet-topup')
  const scope = effectScope()
  const tellOutcome = scope.run(() => usePaymentOutcome())!
  // The scope stops before the outcome is told, as when a payment ends after its screen is gone;
  // `isHere()` is false by then.
  if (hasLeft) {
    scope.stop()
    await open('dashboard')
  }
  tellOutcome(outcome, 'maybank', ' Shipment #7 MYR 30.00')
}

test('a linked bank’s access is renewed on its page, by whoever has left on the account’s own screen', async () => {
  playService({ 'account/cards/update-maybank': { success: true, url: 'https://bank.example/renew' } })
  const error = JSON.stringify({ error: 'Your access has expired.', update: true })
  // Status 422 with `update` set is what makes `tellRefusal` offer a second button.
  const refused: Outcome = { kind: 'failed', cause: { status: 422, error } }
  await tell(refused, false)
  expect(shownDialog()).toEqual(['Oops...', 'Your access has expired.', 'Update Now', 'Cancel'])
  await press('ok')
  await vi.waitFor(() => expect(phone.inside).toBe('https://bank.example/renew'))
  phone.page.closes()

  await tell(refused, true)
  await press('ok')
  await flushPromises()
  expect(place.name).toBe('maybank')
})

test('whoever has left reads which payment waits on the bank’s page', async () => {
  await tell({ kind: 'page', payment_url: 'https://bank.example/9' }, true)
  // The name goes in with a leading space, which `named` trims inside the brackets.
  expect(shownDialog()?.[1]).toContain('(Shipment #7 MYR 30.00)')
})
