/*
 * Checks the wording `stateText` falls back to: underscores turn into spaces and each word gets a
 * capital.
 */
import { expect, test } from 'vitest'
import { stateText } from './state-text'

test('a state without a text of its own is told by its word', () => {
  const said = (state: string) => stateText(`shipments.statuses.${state}`, state)
  expect(['delivered', 'held_at_customs', ''].map(said)).toEqual(['Delivered', 'Held At Customs', ''])
})
