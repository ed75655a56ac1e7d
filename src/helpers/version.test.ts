/*
 * Checks how versions compare and which update dialog `checkVersion` shows for them. The store is
 * reset before each test because its `skipLatestVersion` flag, once set, ends every later check at
 * the start.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { $http } from '@/api/client'
import * as device from '@/phone/device'
import * as outside from '@/phone/outside'
import { store } from '@/store'
import { dialogBoxes } from './dialogs'
import { press, shownDialog } from './dialogs.testing'
import { checkVersion, isOlder } from './version'

beforeEach(() => {
  store.$reset()
  dialogBoxes.length = 0
  vi.spyOn(outside, 'openOutside').mockResolvedValue(undefined)
})

test.each([
  ['2.3.0', '2.3.0', false],
  ['2.3.0', '2.10.0', true],
  ['10.0.0', '9.9.9', false],
  ['2.3.5', '2.3', false],
  ['2.3.0', '2.3.0.1', false],
  ['2.3.0', undefined, false],
])('version %s is older than %s: %s', (version, other, older) => expect(isOlder(version, other)).toBe(older))

test('an app below the oldest working version is asked again and again, any other once', async () => {
  const installed = vi.spyOn(device, 'installedVersion')
  vi.spyOn($http, 'get').mockResolvedValue({ minimum_version: '2.3.0', latest_version: '2.4.0' })

  installed.mockResolvedValue('2.2.9')
  await checkVersion()
  await press('ok')
  expect(outside.openOutside).toHaveBeenCalledWith('market://details?id=my.com.lumora.member')
  // The yes opened the store page and checked again, so the dialog is back.
  expect(shownDialog()?.[1]).toBe('To use this app, download the latest version')
  dialogBoxes.pop()

  // The phone may take its time to tell: until then nobody is told to update.
  let tell: (version: string) => void = () => {}
  installed.mockReturnValue(new Promise((resolve) => (tell = resolve)))
  const checked = checkVersion()
  expect(shownDialog()).toBeUndefined()
  // Equal to the minimum but below 2.4.0: the update may be put off.
  tell('2.3.0')
  await checked
  expect(shownDialog()).toEqual([
    'Update Available',
    'A new version of Lumora App is available. Please update to the latest version now.',
    'Update Now',
    'Later',
  ])
  await press('cancel')
  await checkVersion()
  expect([store.skipLatestVersion, shownDialog()]).toEqual([true, undefined])
})
