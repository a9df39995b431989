import { InvalidArgument, RuntimeError } from '../errors'
import { err, ok, type Result } from '../result'

/** An immutable amount of one currency, in whole cents. */
export class Money {
  constructor(
    readonly currency: string,
    readonly amount: number,
  ) {
    if (!Number.isSafeInteger(amount)) throw new RuntimeError(`Money needs whole cents, got ${amount}`)
  }

  static fromFloat(currency: string, units: number): Result<Money> {
    // Below this size a number's text has an exponent, and it rounds to nothing anyway.
    return Money.fromString(currency, Math.abs(units) < 1e-6 ? '0' : String(units))
  }

  /** Reads a decimal text in whole units; more than two decimals are rounded half up. */
  static fromString(currency: string, units: string): Result<Money> {
    const cents = toCents(units)
    if (Number.isSafeInteger(cents)) return ok(new Money(currency, cents))
    return err(new InvalidArgument(`Invalid amount of money: ${units}`))
  }

  /** Reads what `toString` wrote. */
  static fromStringRaw(text: string): Result<Money> {
    const [, units, currency] = /^(-?\d+\.\d\d)([^\d\s]\S*)$/.exec(text) ?? []
    if (units && currency) return Money.fromString(currency, units)
    return err(new InvalidArgument(`Invalid money: ${text}`))
  }

  get currencyCode(): string {
    return this.currency
  }

  times(factor: number): Money {
    return new Money(this.currency, roundHalfUp(this.amount * factor))
  }

  amountAsFloat(): number {
    return this.amount / 100
  }

  amountAsString(): string {
    const digits = String(Math.abs(this.amount)).padStart(3, '0')
    return `${this.amount < 0 ? '-' : ''}${digits.slice(0, -2)}.${digits.slice(-2)}`
  }

  /** One word without blanks, such as "12.50USD": printed codes hold it. */
  toString(): string {
    return `${this.amountAsString()}${this.currency}`
  }
}

// Works on the digits, because 1.005 * 100 is a little less than 100.5.
function toCents(units: string): number {
  const [, sign, whole, fraction = ''] = /^(-?)(\d+)(?:\.(\d+))?$/.exec(units) ?? []
  if (whole === undefined) return Number.NaN
  const [tens = '0', ones = '0', next = '0'] = fraction
  const cents = Number(`${whole}${tens}${ones}`) + (next >= '5' ? 1 : 0)
  return sign ? 0 - cents : cents
}

// A product of decimals is wrong in its last bits only; the first 15 digits are right.
function roundHalfUp(cents: number): number {
  const exact = Number(cents.toPrecision(15))
  return Math.sign(exact) * Math.round(Math.abs(exact))
}
