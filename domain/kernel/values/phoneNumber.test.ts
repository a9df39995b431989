/*
 * Checks that every accepted form of input leads to one equal phone number, that refusals name the
 * input and the reason, and that confirming makes a new object.
 */
import { expect, test } from 'vitest'
import { InvalidArgument } from '../errors'
import { CDateTime } from './datetime'
import { PhoneNumber, type PhoneNumberInput, phoneNumber } from './phoneNumber'

const farmer = new PhoneNumber('256', '772123456')

test.each<[PhoneNumberInput]>([
  [farmer],
  ['256772123456'],
  ['+256 772 123 456'],
  [{ regionCode: 'UG', localNumber: '0772123456' }],
  [{ countryCode: 256, localNumber: '772123456' }],
  [{ countryCode: '+256', localNumber: 772123456 }],
])('%j is read', input => {
  expect(phoneNumber(input)._unwrapOrThrow()).toEqual(farmer)
})

// The input is quoted as JSON, so an absent input appears as the bare word undefined. An object
// with neither region nor country code never reaches the library and gets the default reason.
test.each<[unknown, string]>([
  ['+25677212', '"+25677212": TOO_SHORT'],
  ['', '"": NOT_A_NUMBER'],
  ['256772123456 or 256772123457', '"256772123456 or 256772123457": NOT_A_NUMBER'],
  [{ regionCode: 'XX', localNumber: '0772123456' }, '{"regionCode":"XX","localNumber":"0772123456"}: INVALID_COUNTRY'],
  [{ localNumber: '772123456' }, '{"localNumber":"772123456"}: Parse error'],
  [undefined, 'undefined: Parse error'],
])('%j is refused', (input, reason) => {
  const error = phoneNumber(input as PhoneNumberInput)._unsafeUnwrapErr()
  expect(error).toEqual(new InvalidArgument(`Cannot parse raw phone number: ${reason}`))
})

test('a confirmation changes neither the digits nor the number it came from', () => {
  const at = CDateTime.now()
  const confirmed = farmer.confirm(at)
  expect(confirmed.confirmedAt).toBe(at)
  expect(confirmed.isConfirmed()).toBe(true)
  expect(farmer.isConfirmed()).toBe(false)
  for (const same of [confirmed, '+256772123456', '256772123456']) expect(farmer.equalsTo(same)).toBe(true)
  // Joined, both give 256772123456, but two objects are compared part by part, so a different
  // split is a different number.
  expect(farmer.equalsTo(new PhoneNumber('25', '6772123456'))).toBe(false)
  expect(String(confirmed)).toBe('+256772123456')
})

// `fromRaw` does not strip separators; blanks are tolerated only where the library parses the
// text.
test('only digits make a number', () => {
  expect(PhoneNumber.fromRaw(256, '772 123').isErr()).toBe(true)
})
