/*
 * Checks the label numbers of batches, bags and storages in both directions: what is built from
 * parts, what is read back, and which texts are refused. The tables of refused texts vary one
 * detail at a time around a valid number, so they mark the edges of each format. Only the printed
 * storage label needs a facility, which is why only that test starts the in-memory setup.
 */
import { describe, expect, it } from 'vitest'
import { CDateTime } from '@/domain/kernel'
import { startInMemory, testFacility } from '@/domain/kernel/testing'
import {
  BatchLabel,
  buildTypedJuteBagStorageLabelNumber,
  JuteBagLabel,
  JuteBagManualLabel,
  JuteBagStorageLabel,
  juteBagStorageLabel,
  newBatchLabelNumber,
  newJuteBagManualLabel,
  parseTypedJuteBagStorageLabelNumber,
} from '.'

/**
 * This moment is already 04:30 on 6 March in UTC. With setZone the offset of the text is kept, so
 * a label that counted the day in another zone could show up as 20240306.
 */
const date = CDateTime.fromISO('2024-03-05T23:30:00-05:00', { setZone: true })

describe('a batch label', () => {
  it("joins the tumbler and the day, as the date-time's own zone counts it", () => {
    const labelNumber = newBatchLabelNumber({ labelNumber: '07' }, date)._unwrapOrThrow()
    expect(labelNumber).toBe('07-20240305')
    const parts = BatchLabel.numberToRaw(labelNumber)._unwrapOrThrow()
    expect([parts.tumblerLabelNumber, parts.batchDate.toISODate()]).toEqual(['07', '2024-03-05'])
    // NaN makes an invalid date-time, which has to end in an error and not in a label with a
    // broken day.
    const noDate = CDateTime.fromMillis(Number.NaN)
    expect(newBatchLabelNumber({ labelNumber: '07' }, noDate)._unsafeUnwrapErr().message).toBe('Invalid batch date')
  })

  // In order: tumbler zero, 30 February, a day with a digit too few and one too many, a letter in
  // the tumbler, a missing dash, and nothing at all.
  it.each(['00-20250101', '07-20250230', '07-2025010', '07-202501011', '7a-20250101', '07 20250101', ''])(
    'is not "%s"',
    text => {
      expect(BatchLabel.isValidNumber(text)).toBe(false)
      expect(BatchLabel.numberToRaw(text)._unsafeUnwrapErr().message).toBe(`Invalid batch label number: ${text}`)
    },
  )
})

describe('a bag label', () => {
  it('is a number, or that of the batch with one of its own', () => {
    expect(JuteBagLabel.numberFromRaw(123)._unwrapOrThrow()).toBe('000123')
    const labelNumber = newJuteBagManualLabel('07', date, 4)._unwrapOrThrow()
    expect(labelNumber).toBe('07-20240305-004')
    expect(JuteBagManualLabel.numberToRaw(labelNumber)._unwrapOrThrow()).toMatchObject({
      tumblerLabelNumber: '07',
      perBatchNumber: 4,
    })
    // The number within a batch has three digits, so 1000 is the first that no longer fits.
    expect([1.5, -1, 1000].every(number => newJuteBagManualLabel('07', date, number).isErr())).toBe(true)
  })

  // Zero is refused as a bag number just as it is for a tumbler, and a number without its padding
  // or with an extra digit does not pass either.
  it.each([
    '07-20240305-000',
    '00-20240305-001',
    '07-20240230-001',
    '7-20240305-001',
    '07-20240305-0010',
    '07-20240305',
    '000123',
  ])('written by hand is not "%s"', text => {
    const message = `Invalid juteBagManual label number: ${text}`
    expect(JuteBagManualLabel.numberToRaw(text)._unsafeUnwrapErr().message).toBe(message)
  })
})

describe('a storage label', () => {
  it.each([
    ['CCN-42', 'cocoon', '000042'],
    ['PAL-007', 'pallet', '07'],
    ['CEL-B3', 'grid-cell', 'B3'],
  ] as const)('"%s" names the %s %s', (text, storageType, labelNumber) => {
    startInMemory()
    const parsed = parseTypedJuteBagStorageLabelNumber(text)._unwrapOrThrow()
    expect(parsed).toEqual({ storageType, labelNumber })
    const typed = buildTypedJuteBagStorageLabelNumber(parsed)
    // The typed form is compared with the padded number, not with the input: "CCN-42" comes back
    // as "CCN-000042".
    expect(typed).toBe(`${text.slice(0, 3)}-${labelNumber}`)
    const label = juteBagStorageLabel({ ...parsed, facilityId: testFacility.id })
    expect(label._unwrapOrThrow()).toBe(`${testFacility.codename}-${typed}`)
  })

  // "constructor-1" makes sure that a code is searched among the known ones and not found as an
  // inherited property.
  it.each(['CCN-', 'CCN', 'CCN-x', 'CCN-1234567', 'PAL-123', 'CEL-b3', 'CEL-B33', 'constructor-1', ''])(
    'is not "%s"',
    text => {
      expect(parseTypedJuteBagStorageLabelNumber(text).isErr()).toBe(true)
    },
  )

  it('is of no kind for any other text', () => {
    expect(JuteBagStorageLabel('constructor')).toBeUndefined()
  })
})
