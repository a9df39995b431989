/*
 * Turns the accepted forms of input into one text for libphonenumber-js and keeps the digits of a
 * valid result as an immutable value. `phoneNumber` passes its input through `toDialled`, the
 * parser and `fromRaw`; whatever fails on the way ends in `refuse` as an `InvalidArgument`, so
 * callers get a result, not a throw.
 */
import { type CountryCode, ParseError, parsePhoneNumberWithError, validatePhoneNumberLength } from 'libphonenumber-js'
import { InvalidArgument } from '../errors'
import { combine, err, ok, type Result } from '../result'
import { CDateTime } from './datetime'
import { toNumericString } from './numbers'

/** An immutable international phone number: digits without "+" or separators. */
export class PhoneNumber {
  /**
   * Checks nothing itself; `fromRaw` checks for digits, and only `phoneNumber` checks that the
   * number is valid.
   */
  constructor(
    readonly countryCode: string,
    readonly localNumber: string,
    readonly confirmedAt?: CDateTime,
  ) {}

  static fromRaw(countryCode: number | string, localNumber: number | string): Result<PhoneNumber> {
    return combine(toNumericString(countryCode), toNumericString(localNumber)).map(
      ([country, local]) => new PhoneNumber(country, local),
    )
  }

  /** Whether the digits are the same; the confirmation does not count. */
  equalsTo(other: string | PhoneNumber): boolean {
    // A text has no known border between country and local part, so the joined digits are
    // compared. Only a leading "+" is dropped: "+256 772 123 456" does not match.
    if (typeof other === 'string') return other.replace(/^\+/, '') === this.toStringWithoutPlusPrefix()
    return this.countryCode === other.countryCode && this.localNumber === other.localNumber
  }

  isConfirmed(): boolean {
    return this.confirmedAt !== undefined
  }

  confirm(at = CDateTime.now()): PhoneNumber {
    // The receiver stays unconfirmed, so callers must keep the returned copy.
    return new PhoneNumber(this.countryCode, this.localNumber, at)
  }

  toString(): string {
    return `+${this.toStringWithoutPlusPrefix()}`
  }

  toStringWithoutPlusPrefix(): string {
    return `${this.countryCode}${this.localNumber}`
  }
}

export type PhoneNumberInput =
  | PhoneNumber
  | string
  | { regionCode: string; localNumber: string }
  | { countryCode: number | string; localNumber: number | string }

/** Reads a phone number in any of its forms; a text is international, with or without the leading "+". */
export function phoneNumber(input: PhoneNumberInput): Result<PhoneNumber> {
  // The same instance comes back, with its confirmation if it has one.
  if (input instanceof PhoneNumber) return ok(input)
  const dialled = toDialled(input)
  if (!dialled) return refuse(input)
  const { text, region } = dialled
  try {
    // Without `extract: false` the library would pick a number out of surrounding text, such as
    // the first of "256772123456 or 256772123457".
    const parsed = parsePhoneNumberWithError(text, { defaultCountry: region, extract: false })
    if (parsed.isValid()) return PhoneNumber.fromRaw(parsed.countryCallingCode, parsed.nationalNumber)
    // Gives a reason such as TOO_SHORT, or undefined when the length is fine; then the default
    // reason of `refuse` applies.
    return refuse(input, validatePhoneNumberLength(text, region))
  } catch (thrown) {
    return refuse(input, thrown instanceof ParseError ? thrown.message : undefined)
  }
}

function toDialled(input: unknown): { text: string; region?: CountryCode } | undefined {
  if (typeof input === 'string') return { text: withPlus(input) }
  const { regionCode, countryCode, localNumber } = (input ?? {}) as Record<string, unknown>
  // The region wins over a country code. It lets the parser read a national form: "0772123456" in
  // UG becomes 256 and 772123456.
  if (regionCode) return { text: String(localNumber), region: regionCode as CountryCode }
  if (countryCode) return { text: `${withPlus(String(countryCode))}${localNumber}` }
  return undefined
}

const withPlus = (text: string) => (text.startsWith('+') ? text : `+${text}`)

function refuse(input: unknown, reason = 'Parse error') {
  return err(new InvalidArgument(`Cannot parse raw phone number: ${JSON.stringify(input)}: ${reason}`))
}
