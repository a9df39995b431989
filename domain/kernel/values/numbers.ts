import { InvalidArgument } from '../errors'
import { err, ok, type Result } from '../result'

export const isNumericString = (text: string): boolean => /^[0-9]+$/.test(text)

/** The decimal digits of a whole number that is not negative. */
export function toNumericString(value: number | string): Result<string> {
  const text = String(value)
  return isNumericString(text) ? ok(text) : err(new InvalidArgument(`Not a number of digits only: ${text}`))
}

export function safeInteger(value: number): Result<number> {
  return Number.isSafeInteger(value) ? ok(value) : err(new InvalidArgument(`Not a whole number: ${value}`))
}

export function positiveInteger(value: number | string): Result<number> {
  return toNumericString(value)
    .andThen(digits => safeInteger(Number(digits)))
    .andThen(integer => (integer > 0 ? ok(integer) : err(new InvalidArgument(`Not above zero: ${value}`))))
}

export function padStart(text: string, width: number, fill: string): Result<string> {
  if (text.length > width) return err(new InvalidArgument(`Longer than ${width} characters: ${text}`))
  return ok(text.padStart(width, fill))
}

// Sums of halves, thirds and quarters differ from the exact fraction in their last bits only.
const FLOAT_TOLERANCE = 1e-9

export const areFloatsEqual = (a: number, b: number): boolean => Math.abs(a - b) < FLOAT_TOLERANCE
