/*
 * Expects the same venue in each platform's form: spaces, "&" and "#" are escaped, the comma
 * stays.
 */
import { expect, test } from 'vitest'
import { venueAddress } from './venue'

test.each([
  ['android', 'geo:0,0?q=Dewan%20A%26B,%20Lot%20%232'],
  ['ios', 'maps://?q=Dewan%20A%26B,%20Lot%20%232'],
  ['web', 'https://maps.google.com/maps/search/?api=1&query=Dewan%20A%26B,%20Lot%20%232'],
])('on %s a venue opens as %s', (platform, address) =>
  expect(venueAddress('Dewan A&B, Lot #2', platform)).toBe(address),
)
