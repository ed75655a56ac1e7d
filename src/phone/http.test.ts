import { Capacitor } from '@capacitor/core'
import { expect, test, vi } from 'vitest'
import { bodyOf } from './http'

const json = { 'Content-Type': 'application/json; charset=utf-8' }

test.each([
  // What the service sent, what each phone makes of it, and whether the app reads the same again.
  ['ios', json, { success: true }, '{"success":true}'],
  ['ios', json, '删除', '"删除"'],
  ['ios', json, null, 'null'],
  ['android', json, 'deleted', '"deleted"'],
  ['android', json, '\\u5220\\u9664 \\"all\\"', '"\\u5220\\u9664 \\"all\\""'],
  ['android', json, '{"parcels":[{"id":1', '{"parcels":[{"id":1'],
  ['android', { 'content-type': 'application/problem+json' }, '{"error":"x"}', '{"error":"x"}'],
  ['android', { 'Content-Type': 'text/html' }, 'deleted', 'deleted'],
])('on %s a body comes back as the service sent it', (platform, headers, data, body) => {
  vi.spyOn(Capacitor, 'getPlatform').mockReturnValue(platform)
  expect(bodyOf(headers as Record<string, string>, data)).toBe(body)
})
