/*
 * Pins how amounts are read, printed and multiplied. Numbers and texts both end in whole cents,
 * rounded half up on the decimal digits, and printed text reads back to an equal value. Unreadable
 * input comes back as an error value, while the constructor and `times` throw.
 */
import { describe, expect, test } from 'vitest'
import { InvalidArgument } from '../errors'
import { Money } from './money'

describe('amounts in whole units', () => {
  test.each([
    [2, 200],
    [0.29, 29],
    [1.005, 101],
    [1.0049, 100],
    [-1.5, -150],
    [1e-7, 0],
    [1_234_567.89, 123_456_789],
  ])('%d becomes %d cents', (units, cents) => {
    expect(Money.fromFloat('UGX', units)._unwrapOrThrow()).toEqual(new Money('UGX', cents))
    // 1e-7 is left out because its text is "1e-7": `fromFloat` replaces it with '0', but
    // `fromString` refuses exponents.
    if (units !== 1e-7) expect(Money.fromString('UGX', String(units))._unwrapOrThrow().amount).toBe(cents)
  })

  // 90071992547409.92 would be 9007199254740992 cents, one more than the largest safe integer.
  test.each([Number.NaN, Number.POSITIVE_INFINITY, 1e21, 90071992547409.92])('%d is refused', units => {
    expect(Money.fromFloat('UGX', units).isErr()).toBe(true)
  })

  test.each(['', '1,5', '1.', '.5', ' 1', '1e3', '0x10'])('the text "%s" is refused', units => {
    expect(Money.fromString('UGX', units).isErr()).toBe(true)
  })
})

test('the printed text is one word that reads back to the same value', () => {
  for (const cents of [0, 5, 1250, -1250, Number.MAX_SAFE_INTEGER]) {
    const money = new Money('UGX', cents)
    expect(money.toString()).toMatch(/^\S+$/)
    expect(Money.fromStringRaw(money.toString())._unwrapOrThrow()).toEqual(money)
  }
  expect(String(new Money('USD', 1250))).toBe('12.50USD')
  // The last text has the right form and fails only on the safe integer range.
  for (const damaged of ['12.50', '12.5USD', '12.505USD', 'USD', '12.50 USD', '99999999999999999.00USD']) {
    expect(Money.fromStringRaw(damaged)._unsafeUnwrapErr()).toBeInstanceOf(InvalidArgument)
  }
})

// 100 * 1.005 gives 100.49999999999999, which becomes 100.5 at 15 digits and then 101.
test.each([
  [200, 37.125, 7425],
  [100, 1.005, 101],
  [3, 0.5, 2],
  [1250, 0, 0],
])('%d cents times %d are %d', (cents, factor, product) => {
  expect(new Money('UGX', cents).times(factor)).toEqual(new Money('UGX', product))
})

test('nothing but whole cents is money', () => {
  expect(() => new Money('UGX', 0.5)).toThrow('Money needs whole cents, got 0.5')
  expect(() => new Money('UGX', 1).times(Number.NaN)).toThrow()
})
