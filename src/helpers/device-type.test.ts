/*
 * Both Android samples differ in the word Mobile, which alone makes one a phone. The iPad says
 * Mobile as well and must still come out as a tablet.
 */
import { expect, test } from 'vitest'
import { deviceTypeOf } from './device-type'

test.each([
  ['mobile', 'Mozilla/5.0 (Linux; Android 14; Pixel 8) AppleWebKit/537.36 Chrome/126.0 Mobile Safari/537.36'],
  ['tablet', 'Mozilla/5.0 (Linux; Android 13; SM-X700) AppleWebKit/537.36 Chrome/126.0 Safari/537.36'],
  ['mobile', 'Mozilla/5.0 (iPhone; CPU iPhone OS 17_5 like Mac OS X) AppleWebKit/605.1.15 Mobile/15E148'],
  ['tablet', 'Mozilla/5.0 (iPad; CPU OS 17_5 like Mac OS X) AppleWebKit/605.1.15 Mobile/15E148'],
  ['desktop', 'Mozilla/5.0 (X11; Linux x86_64) AppleWebKit/537.36 Chrome/126.0 Safari/537.36'],
])('a %s says %s', (type, userAgent) => expect(deviceTypeOf(userAgent)).toBe(type))
