import { InvalidArgument } from '../errors'
import { err, ok, type Result } from '../result'

const MAX_UID = 0xffffffff

/** The number of a tag's chip: the first eight hexadecimal digits of its hardware identifier. */
export const RfidTagUid = {
  fromString(text: string): Result<number> {
    return /^[0-9a-f]{8}$/i.test(text)
      ? ok(Number.parseInt(text, 16))
      : err(new InvalidArgument('Invalid RFID UID string'))
  },

  stringify(uid: number): Result<string> {
    return Number.isInteger(uid) && uid >= 0 && uid <= MAX_UID
      ? ok(uid.toString(16).padStart(8, '0'))
      : err(new InvalidArgument(`Invalid RFID UID: ${uid}`))
  },
}
