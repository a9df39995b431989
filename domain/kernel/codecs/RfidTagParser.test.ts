/*
 * Holds the texts of NFC tags fixed in both directions and shows at which stage a bad one is
 * refused. RfidTagParser reports an unknown letter, the signature check comes next, and the ids
 * are read last. The signature depends on type, payload and the tag's uid, so the expected texts
 * hold only for the uid below. The last group covers the uid's own hexadecimal form.
 */
import { describe, expect, it } from 'vitest'
import { checkText } from './checkText'
import { RfidTagDataParser } from './RfidTagDataParser'
import { RfidTagParser } from './RfidTagParser'
import type { RfidTagContents } from './rfidTag'
import { RfidTagParseFailure, RfidTagSignatureMismatch, RfidTagTypeMismatch } from './rfidTagErrors'
import { barrelPayload } from './rfidTagPayload'
import { RfidTagUid } from './rfidTagUid'

const id = '018f4e2a-7b3c-7d10-9a5f-c0de00c0ffee'
/**
 * Its long run of one bits gives a compact form with both "-" and "_", the two characters besides
 * letters and digits.
 */
const otherId = '018f4e2a-7b3c-7fff-bfff-fffffffffffb'
/**
 * The largest uid there is; signed 32-bit arithmetic would turn it into -1.
 */
const uid = 0xffffffff

const compactId = 'AY9OKns8fRCaX8DeAMD_7g'
/**
 * Gives a malformed payload a matching signature, so that its refusal can only come from reading
 * the payload.
 */
const signed = (type: string, payload: string) => type + checkText(type, payload, uid) + payload

describe('NFC tag texts', () => {
  // Tags in the field carry these texts: a change here means that they can no longer be read.
  it.each<[string, RfidTagContents]>([
    ['BidU1TsdCAY9OKns8fRCaX8DeAMD_7g', { type: 'B', payload: { barrelId: id } }],
    ['FiC3m2S-PAY9OKns8fRCaX8DeAMD_7g', { type: 'F', payload: { farmerId: id } }],
    [
      'FFQLBx9nDAY9OKns8fRCaX8DeAMD_7g AY9OKns8f_-_________-w',
      { type: 'F', payload: { farmerId: id, farmerRepresentativeId: otherId } },
    ],
    ['TIKRZHxi8AY9OKns8fRCaX8DeAMD_7g', { type: 'T', payload: { tumblerId: id } }],
    ['DPaXblRJPAY9OKns8fRCaX8DeAMD_7g', { type: 'D', payload: { dryingTableId: id } }],
  ])('%s', (text, contents) => {
    expect(RfidTagParser.encode(contents, uid)._unwrapOrThrow()).toBe(text)
    expect(RfidTagParser.decode(text, uid)._unwrapOrThrow()).toEqual(contents)
    expect(RfidTagParser.decodeByType(contents.type, text, uid)._unwrapOrThrow()).toEqual(contents)
  })

  // An empty representative gives the same text as none at all, without a trailing blank.
  it('leaves out an empty representative', () => {
    const contents = { type: 'F', payload: { farmerId: id, farmerRepresentativeId: '' } } as const
    expect(RfidTagParser.encode(contents, uid)._unwrapOrThrow()).toBe('FiC3m2S-PAY9OKns8fRCaX8DeAMD_7g')
  })

  // The letter is signed too, so a text relabelled from B to T fails by its signature and not by
  // its type. For the blank at the end only the class of the error matters; the pattern accepts
  // any message that is not empty.
  it.each([
    ['an empty tag', '', RfidTagParseFailure, 'Invalid RfidTagType'],
    ['an unknown type', 'XidU1TsdCAY9OKns8fRCaX8DeAMD_7g', RfidTagParseFailure, 'Invalid RfidTagType'],
    ['a text cut short', 'BidU1Ts', RfidTagSignatureMismatch, 'Signature mismatch'],
    ['another id', 'BidU1TsdCAY9OKns8f_-_________-w', RfidTagSignatureMismatch, 'Signature mismatch'],
    ['another type', 'TidU1TsdCAY9OKns8fRCaX8DeAMD_7g', RfidTagSignatureMismatch, 'Signature mismatch'],
    [
      'a version 4 id',
      signed('B', 'AY9OKns8TRCaX8DeAMD_7g'),
      RfidTagParseFailure,
      'UUID version mismatch: expected 7, detected v4',
    ],
    [
      'two blanks between the ids',
      signed('F', `${compactId}  ${compactId}`),
      RfidTagParseFailure,
      `Invalid farmer payload: '${compactId}  ${compactId}'`,
    ],
    ['a blank at the end', signed('F', `${compactId} `), RfidTagParseFailure, /./],
  ])('refuses %s', (_, text, errorClass, message) => {
    const error = RfidTagParser.decode(text, uid)._unsafeUnwrapErr()
    expect(error).toBeInstanceOf(errorClass)
    expect(error.message).toMatch(message)
  })

  it('refuses the text of another tag and the tag of another type', () => {
    const text = 'BidU1TsdCAY9OKns8fRCaX8DeAMD_7g'
    // The same text on a tag whose uid differs by one no longer matches its signature.
    expect(RfidTagParser.decode(text, uid - 1)._unsafeUnwrapErr()).toBeInstanceOf(RfidTagSignatureMismatch)

    // The text is valid for a barrel, but a tumbler was asked for. RfidTagParser reports this as a
    // parse failure, whereas the codec of a single type, used directly below, has a type mismatch
    // of its own.
    const unexpected = RfidTagParser.decodeByType('T', text, uid)._unsafeUnwrapErr()
    expect(unexpected).toBeInstanceOf(RfidTagParseFailure)
    expect(unexpected.message).toBe('Unexpected rfidTagType: expected T, got B')

    // The letter is compared before the signature, so the mismatch of type is what gets reported.
    const mismatch = new RfidTagDataParser('B', barrelPayload).decode(`T${text.slice(1)}`, uid)._unsafeUnwrapErr()
    expect(mismatch).toBeInstanceOf(RfidTagTypeMismatch)
    expect(mismatch.message).toBe("Expected Rfid Tag Type of 'B', got 'T'")
  })
})

describe('RfidTagUid', () => {
  // Digits are read in either case and written in lower case, padded with zeros: 0xabc becomes
  // 00000abc.
  it('reads and writes eight hexadecimal digits', () => {
    expect(RfidTagUid.fromString('FFFFffff')._unwrapOrThrow()).toBe(2 ** 32 - 1)
    expect(RfidTagUid.fromString('00000000')._unwrapOrThrow()).toBe(0)
    expect(RfidTagUid.stringify(0xabc)._unwrapOrThrow()).toBe('00000abc')
  })

  // One digit too few or too many is refused, and so are eight characters that a lenient number
  // parser would take: it would stop at the "g" or skip the "0x".
  it.each(['', 'fffffff', 'fffffffff', 'ffffffg0', '0xffffff'])('refuses "%s"', text => {
    expect(RfidTagUid.fromString(text)._unsafeUnwrapErr().message).toBe('Invalid RFID UID string')
  })

  // The first two lie just outside the range of 0 to 2 ** 32 - 1; the others are not whole
  // numbers.
  it.each([-1, 2 ** 32, 0.5, Number.NaN])('writes no text for %s', number => {
    expect(RfidTagUid.stringify(number).isErr()).toBe(true)
  })
})
