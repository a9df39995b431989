/*
 * Checks how tokens are decoded and when they count as expired, using bodies encoded on the spot.
 */
import { expect, it } from 'vitest'
import { base64url } from '@/domain/kernel'
import { isAccessTokenExpired, jwtDecode } from './accessToken'

const makeToken = (body: object) => `e30.${base64url.encode(JSON.stringify(body))._unwrapOrThrow()}.signature`

it('reads what a token says, in any script', () => {
  expect(jwtDecode(makeToken({ name: 'Ngô?>ɛ́' })).body).toEqual({ name: 'Ngô?>ɛ́' })
  expect(() => jwtDecode('')).toThrow()
})

// The clock stands at 1,000,000 ms, so 1000 s plus the 30 s margin makes 1030 expired and 1031
// not.
it.each([
  [{ exp: 1029 }, true],
  [{ exp: 1030 }, true],
  [{ exp: 1031 }, false],
  [{ exp: '1031' }, false],
  [{ exp: 'soon' }, true],
  [{}, true],
])('counts a token with %o as expired: %s', (body, isExpired) => {
  expect(isAccessTokenExpired(makeToken(body), 1_000_000)).toBe(isExpired)
})
