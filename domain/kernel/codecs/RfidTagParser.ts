/*
 * Turns tag contents into text and text back into contents. Writing picks a data parser by the
 * type in the contents; reading takes the type from the text first, then hands the whole text to
 * the parser of that type. Both ways of reading end in the same error mapping.
 */
import { InvalidArgument } from '../errors'
import { ok, type Result } from '../result'
import { ErrorMapper } from '../values/errorAdapters'
import { RfidTagDataParser } from './RfidTagDataParser'
import { type RfidTagContents, RfidTagType } from './rfidTag'
import { RfidTagParseFailure } from './rfidTagErrors'
import { barrelPayload, dryingTablePayload, farmerPayload, tumblerPayload } from './rfidTagPayload'

/**
 * The mapped type demands one parser for each tag type, so a type added to the payloads does not
 * compile until it has an entry here.
 */
const parsers: { [T in RfidTagType]: RfidTagDataParser<T> } = {
  B: new RfidTagDataParser('B', barrelPayload),
  F: new RfidTagDataParser('F', farmerPayload),
  T: new RfidTagDataParser('T', tumblerPayload),
  D: new RfidTagDataParser('D', dryingTablePayload),
}

/** Writes and reads the text of NFC tags. A text is only valid on the tag with the UID that it was written for. */
export const RfidTagParser = {
  encode<T extends RfidTagType>({ type, payload }: RfidTagContents<T>, uid: number): Result<string> {
    return ok(parsers[type].encode(payload, uid))
  },

  decode(text: string, uid: number): Result<RfidTagContents> {
    return RfidTagType.detect(text)
      .andThen(type => decodeAs(type, text, uid))
      .mapErr(toParseFailure)
  },

  decodeByType<T extends RfidTagType>(expected: T, text: string, uid: number): Result<RfidTagContents<T>> {
    return RfidTagType.require(text, expected)
      .andThen(type => decodeAs(type, text, uid))
      .mapErr(toParseFailure)
  },
}

function decodeAs<T extends RfidTagType>(type: T, text: string, uid: number): Result<RfidTagContents<T>> {
  return parsers[type].decode(text, uid)
}

/**
 * Stands below the methods that use it, which works because they read it only when called, after
 * the module has loaded.
 */
const toParseFailure = ErrorMapper.when(
  InvalidArgument,
  error => new RfidTagParseFailure(error.message, { cause: error }),
)
