import { err, type Result } from '../result'
import { CHECK_TEXT_LENGTH, checkText } from './checkText'
import type { RfidTagPayloads, RfidTagType } from './rfidTag'
import { RfidTagSignatureMismatch, RfidTagTypeMismatch } from './rfidTagErrors'
import type { RfidTagPayloadCodec } from './rfidTagPayload'

const PAYLOAD_START = 1 + CHECK_TEXT_LENGTH

/** The codec of one tag type: its letter, the signature over the tag's own UID, the payload. */
export class RfidTagDataParser<T extends RfidTagType> {
  constructor(
    readonly tagType: T,
    private readonly payloadCodec: RfidTagPayloadCodec<T>,
  ) {}

  encode(payload: RfidTagPayloads[T], uid: number): string {
    const payloadText = this.payloadCodec.stringify(payload)
    return this.tagType + checkText(this.tagType, payloadText, uid) + payloadText
  }

  /** The signature comes first, so the ids on a tag that carries another tag's text are never read. */
  decode(text: string, uid: number): Result<{ type: T; payload: RfidTagPayloads[T] }> {
    const letter = text.charAt(0)
    if (letter !== this.tagType) {
      return err(new RfidTagTypeMismatch(`Expected Rfid Tag Type of '${this.tagType}', got '${letter}'`))
    }

    const payloadText = text.slice(PAYLOAD_START)
    if (text.slice(1, PAYLOAD_START) !== checkText(this.tagType, payloadText, uid)) {
      return err(new RfidTagSignatureMismatch('Signature mismatch'))
    }

    return this.payloadCodec.parse(payloadText).map(payload => ({ type: this.tagType, payload }))
  }
}
