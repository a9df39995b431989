/*
 * Holds the QR code texts fixed in both directions, then shows how ambiguous texts are read and
 * with which message broken ones are refused.
 */
import { describe, expect, it } from 'vitest'
import { InvalidArgument } from '../errors'
import { Money } from '../values/money'
import { QrCodeParser } from './QrCodeParser'
import type { QrCodePayload } from './qrCodePayload'

const id = '018f4e2a-7b3c-7d10-9a5f-c0de00c0ffee'
/**
 * Prefix, eight characters of check text, the price, a blank and the compact form of the id above.
 * The price of 12.50 is an amount of 1250 in Money.
 */
const printedNote = '$RDAzoqGo12.50UGX AY9OKns8fRCaX8DeAMD_7g'

describe('QR code texts', () => {
  // Printed notes and labels carry these texts: a change here means that they can no longer be read.
  it.each<[string, QrCodePayload]>([
    [printedNote, { qrCodeType: 'grn', grnId: id, pricePerDryKg: new Money('UGX', 1250) }],
    [`Batch:${id}`, { qrCodeType: 'entity-id', entityType: 'Batch', entityId: id }],
    ['Barrel=KLA-HAR-0042', { qrCodeType: 'entity-label', entityType: 'Barrel', label: 'KLA-HAR-0042' }],
    ['000123', { qrCodeType: 'raw', labelNumber: '000123' }],
  ])('%s', (text, payload) => {
    expect(QrCodeParser.build(payload)).toBe(text)
    expect(QrCodeParser.parse(text)._unwrapOrThrow()).toEqual(payload)
  })

  // The colon is looked for before the equals sign, so everything in front of it becomes the type,
  // even when that is nothing.
  it('reads a text with both separators as an entity id, and lets its type be empty', () => {
    expect(QrCodeParser.parse(`a=b:${id}`)._unwrapOrThrow()).toMatchObject({ entityType: 'a=b', entityId: id })
    expect(QrCodeParser.parse(`:${id}`)._unwrapOrThrow()).toMatchObject({ entityType: '', entityId: id })
  })

  // Texts without any separator, such as the empty one, end up with the label reader and fail
  // there for want of a second part. If id and price are both unreadable, the error is the id's;
  // an unreadable price fails before the signature is compared.
  it.each([
    ['an empty text', '', 'Invalid QR Code payload'],
    ['a number with a sign', '+123', 'Invalid QR Code payload'],
    ['two colons', `Batch:${id}:1`, 'Invalid QR Code payload'],
    ['an entity id that is none', 'Batch:12', 'Invalid UUID v: 12'],
    ['two equals signs', 'Barrel=1=2', 'Invalid QR Code payload'],
    ['a note cut short', '$RDAzoq', 'Invalid QR Code payload'],
    ['a note with a third part', `${printedNote} 1`, 'Invalid QR Code payload'],
    ['a note with another price', printedNote.replace('12.50', '92.50'), 'Signature mismatch'],
    ['a note with another id', printedNote.replace('AY9O', 'AY9P'), 'Signature mismatch'],
    ['a note whose id and price are unreadable', '$RDAzoqGoprice id!', "Invalid compressed UUID: 'id!'"],
    ['a note whose price is unreadable', printedNote.replace('12.50', '12.5.0'), /12\.5\.0/],
  ])('refuses %s', (_, text, message) => {
    const error = QrCodeParser.parse(text)._unsafeUnwrapErr()
    expect(error).toBeInstanceOf(InvalidArgument)
    expect(error.message).toMatch(message)
  })
})
