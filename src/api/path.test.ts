/*
 * Checks that values can't change the shape of a path or query, and that whatever a request
 * rejects with is read into one form.
 */
import { expect, test } from 'vitest'
import { readFailure } from './failure'
import { path, query } from './path'

test('a value in a path is one encoded segment', () => {
  expect(path`parcels/${'SF 12/3?x#y'}/edit`).toBe('parcels/SF%2012%2F3%3Fx%23y/edit')
  expect(path`parcels/${42}`).toBe('parcels/42')
})

// Encoding leaves dots as they are, so "." and ".." would act as steps in the path. A missing
// value becomes an empty text and is refused like one.
test.each(['', '.', '..', undefined as never, null as never])('%o is refused as a value', (value) =>
  expect(() => path`parcels/${value}`).toThrow(),
)

test('a query holds only what is there', () => {
  expect(query({ page: 1, status: undefined, search: '包裹 &1' })).toBe(
    '?page=1&search=%E5%8C%85%E8%A3%B9%20%261',
  )
  // Without any value there is no lone "?" either.
  expect(query({ search: '' })).toBe('')
})

// Messages may come as a list or as a single text. An `error` that is an object stays in the body
// but gives no code, and a thrown `Error` without a status reads as 0.
test.each([
  [
    { status: 422, error: '{"errors":{"phone":["First.","Second."],"otp":"Alone."}}' },
    { fields: { phone: 'First.', otp: 'Alone.' } },
  ],
  [
    { status: 400, error: '{"error":"token_expired"}' },
    { code: 'token_expired', fields: undefined },
  ],
  [
    { status: 400, error: '{"error":{"title":"a","message":"b"}}' },
    { code: undefined, body: { error: { title: 'a', message: 'b' } } },
  ],
  [
    { status: 502, error: '<html>' },
    { status: 502, code: undefined, fields: undefined },
  ],
  [new Error('what else may be thrown'), { status: 0, code: undefined, fields: undefined }],
])('a failure reads the same whatever its body: %o', (failure, read) =>
  expect(readFailure(failure)).toMatchObject(read),
)
