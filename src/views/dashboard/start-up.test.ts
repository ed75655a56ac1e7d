/*
 * Plays several visits to the dashboard and reads from the mocked permission request whether each
 * one asked for registration. The visits share the module's memory of the last sign-in, so their
 * order matters.
 */
import { flushPromises, mount } from '@vue/test-utils'
import { expect, test, vi } from 'vitest'
import { getNotificationPermission } from '@/helpers/push'
import { openPath } from '@/navigation'
import { session } from '@/session'
import { useStartUp } from './start-up'

vi.mock('@/routes')
vi.mock('@/helpers/push')
vi.mock('@/helpers/live-chat')
vi.mock('@/helpers/version')
vi.mock('@/phone/camera')

test('the phone is registered once after each sign-in, not at every return to its address', async () => {
  const asked = async (path: string) => {
    await openPath(path)
    // Mounting is enough to run the onMounted hook; the component is not needed after that.
    mount({ setup: useStartUp, render: () => null }).unmount()
    await flushPromises()
    return vi.mocked(getNotificationPermission).mock.lastCall![0]
  }
  session.start('one')
  // The awaits in the array run one after another: new sign-in, no sign-in in the address, then
  // the first address again.
  const first = [
    await asked('/dashboard?login=true'),
    await asked('/parcels'),
    await asked('/dashboard?login=true'),
  ]
  // Another token makes the same address count as new.
  session.start('two')
  expect([...first, await asked('/dashboard?login=true')]).toEqual([true, false, false, true])
})
