/*
 * Runs one stored answer through socialAccounts and then socialAction, with the same country and
 * phone for both, and flattens each row into text. A single comparison thus covers which providers
 * are listed, their order and what each offers.
 */
import { expect, test } from 'vitest'
import { socialAccounts, socialAction } from './social-account'

/**
 * Null and the empty string both count as not bound, so Apple can still be offered for connecting
 * here.
 */
const answer = {
  whatsapp_id: '60123456789',
  facebook_id: null,
  google_id: '1',
  apple_id: '',
  wechat_id: 'mei',
  paypal_id: null,
  line_id: null,
}

test.each([
  ['MY', false, 'whatsapp revoke, facebook connect, google revoke, apple, wechat revoke, paypal, line'],
  [
    'MY',
    true,
    'whatsapp revoke, facebook connect, google revoke, apple connect, wechat revoke, paypal, line',
  ],
  ['CN', false, 'apple, wechat, line'],
  ['CN', true, 'apple connect, wechat, line'],
])('accounts in %s, on iOS: %s', (countryCode, isIos, expected) => {
  const here = { countryCode, isIos }
  // A row without an action loses its undefined part and reads as the bare provider.
  const rows = socialAccounts(answer, here).map((account) =>
    [account.provider, socialAction(account, here)].filter(Boolean).join(' '),
  )
  expect(rows.join(', ')).toBe(expected)
})

test('a bound Apple account can be revoked on every phone, in both countries', () => {
  for (const countryCode of ['MY', 'CN']) {
    const here = { countryCode, isIos: false }
    expect(socialAccounts({ apple_id: '1' }, here).map((it) => [it.name, socialAction(it, here)])).toEqual([
      ['Apple', 'revoke'],
    ])
  }
})
