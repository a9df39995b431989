import { parse, stringify, v4, v7, version as versionOf } from 'uuid'
import { InvalidArgument, toError } from '../errors'
import { err, fromThrowable, ok, type Result } from '../result'
import { ensure } from './checks'
import type { CDateTime } from './datetime'
import { randomBytes } from './randomBytes'

export type UUIDVersion = 4 | 7
export const UUIDVersions: readonly UUIDVersion[] = [4, 7]

const toInvalidArgument = (thrown: unknown) => toError(thrown, InvalidArgument)
const readVersion = fromThrowable((text: string) => versionOf(text), toInvalidArgument)
const readBytes = fromThrowable((bytes: Uint8Array) => stringify(bytes), toInvalidArgument)

type DateTimeProvider = () => CDateTime
let uuidClock: DateTimeProvider | undefined

/** Sets the clock that new ids carry; without a provider it is the device's again. */
export function setUuidDateTimeProvider(provider?: DateTimeProvider): void {
  uuidClock = provider
}

export function generateUuid(version: UUIDVersion, at?: CDateTime): string
export function generateUuid(version: number, at?: CDateTime): string | undefined
export function generateUuid(version: number, at = uuidClock?.()): string | undefined {
  if (version === 4) return v4()
  // An invalid time would pass as the year 1970.
  if (version === 7) return v7({ msecs: at?.isValid ? at.toMillis() : Date.now(), random: randomBytes(16) })
  return undefined
}

/** The text unchanged when it is a UUID of one of the versions; without versions, of any supported one. */
export function validateUuid(text: string, ...versions: UUIDVersion[]): Result<string> {
  const allowed = versions.length > 0 ? versions : UUIDVersions
  let version: number
  try {
    version = versionOf(text)
  } catch (cause) {
    return err(new InvalidArgument(`Invalid UUID v${versions.join('|')}: ${text}`, { cause }))
  }
  if (allowed.includes(version as UUIDVersion)) return ok(text)
  return err(new InvalidArgument(`UUID version mismatch: expected ${allowed.join('|')}, detected v${version}`))
}

export function extractUuidVersion(text: string): Result<UUIDVersion> {
  return readVersion(text).andThen(version => ensure(version, UUIDVersions, `Unsupported UUID version: ${version}`))
}

/** The 16 bytes of a valid UUID text; any other text is a bug and throws. */
export function uuidToBin(text: string): Uint8Array {
  return parse(text)
}

export function binToUuid(bytes: Uint8Array): Result<string> {
  if (bytes.length !== 16) return err(new InvalidArgument(`Invalid UUID: ${bytes.length} bytes`))
  return readBytes(bytes)
}
