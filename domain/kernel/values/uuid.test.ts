/*
 * Covers ids from creation to storage: the time inside version 7 ids, validation by version, the
 * binary and compact forms, comparison and the payload schema. The constants hold one id each of
 * versions 7, 4 and 1; version 1 stands for a well-formed UUID that the system does not use.
 */
import { afterEach, describe, expect, test } from 'vitest'
import { InvalidArgument } from '../errors'
import type { Result } from '../result'
import { compressUuid, decompressUuid } from './compactUuid'
import { CDateTime } from './datetime'
import { EntityId, ensureAreDifferentIds, ensureIsSameId, isSameId, ZodEntityId } from './entityId'
import {
  binToUuid,
  extractUuidVersion,
  generateUuid,
  setUuidDateTimeProvider,
  type UUIDVersion,
  uuidToBin,
  validateUuid,
} from './uuid'

const V7 = '01890a5d-ac96-774b-bcce-b302099a8057'
const V4 = '9c5b94b1-35ad-49bb-b118-8e8fc24abf80'
const V1 = 'c232ab00-9414-11ec-b3c8-9f6bdeced846'

const messageOf = (result: Result<unknown>) => {
  const error = result._unsafeUnwrapErr()
  expect(error).toBeInstanceOf(InvalidArgument)
  return error.message
}
/**
 * The first 48 bits of a version 7 id are its Unix time in milliseconds: 12 hex digits, with one
 * hyphen after the eighth to take out.
 */
const timeOf = (uuid: string) => Number.parseInt(uuid.replace('-', '').slice(0, 12), 16)

describe('new ids', () => {
  // The clock is shared by the whole module, so one left behind would date the ids of later tests.
  afterEach(() => setUuidDateTimeProvider())

  test('carry the given time, else that of the clock that was set', () => {
    const corrected = CDateTime.fromISO('2026-05-01T10:00:00.123+03:00')
    setUuidDateTimeProvider(() => corrected)
    expect(timeOf(EntityId().generate())).toBe(corrected.toMillis())
    expect(timeOf(generateUuid(7, corrected.plus({ hours: 1 })))).toBe(corrected.toMillis() + 3_600_000)

    setUuidDateTimeProvider()
    expect(Math.abs(timeOf(generateUuid(7)) - Date.now())).toBeLessThan(1000)
  })

  // With the time fixed, only the random bits tell the ids apart. At 16 bytes each, a pool of 4096
  // bytes serves 256 ids, so this run refills it dozens of times and would show bytes handed out
  // twice.
  test('of one millisecond differ', () => {
    const now = CDateTime.now()
    const ids = Array.from({ length: 20_000 }, () => generateUuid(7, now))
    expect(new Set(ids).size).toBe(ids.length)
  })

  test('exist in two versions only', () => {
    expect(extractUuidVersion(generateUuid(4))._unwrapOrThrow()).toBe(4)
    expect(generateUuid(5)).toBeUndefined()
  })
})

// An empty list of versions admits 4 and 7. The mismatch message names the versions admitted, the
// message for unreadable text only those asked for, hence the bare "v" before "barrel".
test.each<[string, UUIDVersion[], string | undefined]>([
  [V7.toUpperCase(), [7], undefined],
  [V4, [], undefined],
  [V4, [7], 'UUID version mismatch: expected 7, detected v4'],
  [V1, [], 'UUID version mismatch: expected 4|7, detected v1'],
  ['barrel', [], 'Invalid UUID v: barrel'],
  ['barrel', [4, 7], 'Invalid UUID v4|7: barrel'],
])('validating %s for versions %j', (text, versions, message) => {
  const result = validateUuid(text, ...versions)
  if (message) expect(messageOf(result)).toBe(message)
  else expect(result._unwrapOrThrow()).toBe(text)
})

test('versions that the system does not use are refused', () => {
  expect(messageOf(extractUuidVersion(V1))).toBe('Unsupported UUID version: 1')
  expect(messageOf(extractUuidVersion('barrel'))).toBe('Invalid UUID')
})

// Hex case is lost in the bytes, so an upper-case text comes back in lower case.
test('the binary form has the bytes in the order of the text', () => {
  const bytes = uuidToBin(V7.toUpperCase())
  expect([...bytes.slice(0, 3)]).toEqual([0x01, 0x89, 0x0a])
  expect(binToUuid(bytes)._unwrapOrThrow()).toBe(V7)

  expect(() => uuidToBin('barrel')).toThrow()
  // One byte too few, one too many, and 16 bytes whose version digit is 0.
  for (const damaged of [bytes.slice(1), new Uint8Array([...bytes, 0]), new Uint8Array(16).fill(1)]) {
    messageOf(binToUuid(damaged))
  }
})

describe('the compact text', () => {
  // Written on tags and printed in codes: these texts must stay readable for ever.
  test.each([
    [V7, 'AYkKXayWd0u8zrMCCZqAVw'],
    [V4, 'nFuUsTWtSbuxGI6Pwkq_gA'],
  ])('of %s is %s', (uuid, compact) => {
    expect(compressUuid(uuid)).toBe(compact)
    expect(decompressUuid(compact)._unwrapOrThrow()).toBe(uuid)
  })

  // 22 characters carry 132 bits for 128, so the last one has four spare bits. 'x' differs from
  // 'w' only there and would give the same bytes; refusing it keeps one text for each id.
  test.each([
    ['a blank', 'AYkKXayWd0u8 zrMCCZqAVw', "Invalid compressed UUID: 'AYkKXayWd0u8 zrMCCZqAVw'"],
    ['a second text for the same bytes', 'AYkKXayWd0u8zrMCCZqAVx', "Invalid compressed UUID: 'AYkKXayWd0u8zrMCCZqAVx'"],
    ['too few bytes', 'AYkKXayWd0u8zrMC', 'Invalid UUID: 12 bytes'],
    ['another version', 'nFuUsTWtSbuxGI6Pwkq_gA', 'UUID version mismatch: expected 7, detected v4'],
  ])('is refused with %s', (_, compact, message) => {
    expect(messageOf(decompressUuid(compact, 7))).toBe(message)
  })
})

// Upper and lower case count as different ids here, although both are valid. An empty label adds
// nothing to the message of `ensureIsSameId`, but `ensureSame` still puts its colon.
test('ids are compared as texts, and the label leads the message', () => {
  expect(isSameId(V7, V7.toUpperCase())).toBe(false)
  expect(ensureIsSameId(V7, V7).isOk()).toBe(true)
  expect(messageOf(ensureIsSameId(V7, V4, ''))).toBe(`IDs are expected to be the same: ${V7}, ${V4}`)
  expect(messageOf(ensureAreDifferentIds(V7, V7, 'Farmer:'))).toBe(
    `Farmer: IDs are expected to be the different: ${V7}, ${V7}`,
  )
  expect(messageOf(EntityId().ensureSame(V7, V4))).toBe(`ID mismatch: expected same, got ${V7} and ${V4}`)
  expect(messageOf(EntityId().ensureSame(V7, V4, ''))).toBe(`: expected same, got ${V7} and ${V4}`)
})

test('payloads admit ids of version 7 only', () => {
  expect(ZodEntityId.safeParse(V7.toUpperCase()).success).toBe(true)
  for (const other of [V4, compressUuid(V7), undefined]) expect(ZodEntityId.safeParse(other).success).toBe(false)
})
