/*
 * Builds, checks and reads back the numbers on printed labels. `labelOf` picks a number format,
 * either padded digits or one supplied by the caller, and wraps it into a kind that adds the type
 * and the codename. `facilityLabelOf` then fixes the codename, so that code working for one
 * facility passes only the number. A raw number that the format refuses comes back as a failed
 * Result, and no label is built from it.
 */
import { InvalidArgument } from '../errors'
import { err, ok, type Result } from '../result'
import { isNumericString, padStart, positiveInteger, toNumericString } from './numbers'

interface LabelNumbers<Raw, ReadRaw> {
  readonly type: string
  numberFromRaw(raw: Raw): Result<string>
  numberToRaw(labelNumber: string): Result<ReadRaw>
  isValidNumber(labelNumber: string): boolean
  validateNumber(labelNumber: string): Result<string>
}

/** A kind of printed label: "<codename>-<TYPE>-<number>". `ReadRaw` is what a label number reads back as. */
export interface LabelKind<Raw = number | string, ReadRaw = Raw> extends LabelNumbers<Raw, ReadRaw> {
  /**
   * Joins the parts without checking the number; `make` is the way from a raw number.
   */
  build(codename: string, labelNumber: string): string
  make(codename: string, raw: Raw): Result<string>
}

/** A label kind bound to the codename of one facility. */
export interface FacilityLabelBuilder<Raw = number | string, ReadRaw = Raw> extends LabelNumbers<Raw, ReadRaw> {
  build(labelNumber: string): string
  make(raw: Raw): Result<string>
}

/**
 * `fromRaw` and `toRaw` are opposite directions. Their raw types may differ: padded digits accept
 * a number or text but always read back as a number.
 */
interface LabelNumberFormat<Raw, ReadRaw = Raw> {
  fromRaw(raw: Raw): Result<string>
  toRaw(labelNumber: string): Result<ReadRaw>
  validate(labelNumber: string): boolean
}

/** A kind whose numbers are digits padded to a width, or have a format of their own. */
export function labelOf(type: string, width: number): LabelKind<number | string, number>
export function labelOf<Raw, ReadRaw>(type: string, format: LabelNumberFormat<Raw, ReadRaw>): LabelKind<Raw, ReadRaw>
export function labelOf<Raw, ReadRaw>(
  type: string,
  widthOrFormat: number | LabelNumberFormat<Raw, ReadRaw>,
): LabelKind<Raw, ReadRaw> | LabelKind<number | string, number> {
  return typeof widthOrFormat === 'number'
    ? labelKind(type, paddedDigits(widthOrFormat))
    : labelKind(type, widthOrFormat)
}

function paddedDigits(width: number): LabelNumberFormat<number | string, number> {
  return {
    // With a width of 2, 7 becomes "7" and then "07", while 123 fails because it is too long.
    fromRaw: raw => toNumericString(raw).andThen(digits => padStart(digits, width, '0')),
    toRaw: positiveInteger,
    // The digit check has to stand beside `Number`, which would also accept "1e0005", six
    // characters long, as 100,000. The last condition refuses "000000".
    validate: labelNumber => labelNumber.length === width && isNumericString(labelNumber) && Number(labelNumber) > 0,
  }
}

/**
 * The functions of the format are handed over detached from it, so a format must not rely on
 * `this`.
 */
function labelKind<Raw, ReadRaw>(type: string, format: LabelNumberFormat<Raw, ReadRaw>): LabelKind<Raw, ReadRaw> {
  const build = (codename: string, labelNumber: string) => `${codename}-${type}-${labelNumber}`
  return {
    type,
    numberFromRaw: format.fromRaw,
    numberToRaw: format.toRaw,
    isValidNumber: format.validate,
    validateNumber: labelNumber =>
      format.validate(labelNumber) ? ok(labelNumber) : err(new InvalidArgument(`Invalid ${type} label number`)),
    build,
    // A refused raw number skips `build`, and its error is passed on.
    make: (codename, raw) => format.fromRaw(raw).map(labelNumber => build(codename, labelNumber)),
  }
}

export function facilityLabelOf<Raw, ReadRaw>(
  codename: string,
  kind: LabelKind<Raw, ReadRaw>,
): FacilityLabelBuilder<Raw, ReadRaw> {
  // The spread comes first, so that the two functions below replace those that still ask for a
  // codename. For "KLA" and a "TUM" kind of width 2, `make(7)` gives "KLA-TUM-07".
  return {
    ...kind,
    build: labelNumber => kind.build(codename, labelNumber),
    make: raw => kind.make(codename, raw),
  }
}
