/*
 * Compares the encoder with Node's `Buffer` and checks which texts the decoder refuses.
 */
import { expect, test } from 'vitest'
import { base64url } from './base64url'

test('bytes of every length come back, in the standard alphabet', () => {
  for (let length = 0; length < 70; length++) {
    const bytes = Uint8Array.from({ length }, (_, i) => (i * 37 + length * 11) % 256)
    const text = base64url.encodeBytes(bytes)
    expect(text).toBe(Buffer.from(bytes).toString('base64url'))
    expect(base64url.decodeBytes(text)).toEqual(bytes)
  }
})

test('texts are encoded as UTF-8', () => {
  expect(base64url.encode('{"id":"Ñandú 🍫"}')._unwrapOrThrow()).toBe('eyJpZCI6IsORYW5kw7og8J-NqyJ9')
})

// Padding, foreign characters and a lone character are refused. "AB" is too: its last four bits
// are 0001, where the encoder leaves zeros.
test.each(['AA==', 'A', 'AB', 'A+', 'A/', 'AA AA', 'é'])('"%s" names no bytes', text => {
  expect(base64url.decodeBytes(text)).toBeUndefined()
})
