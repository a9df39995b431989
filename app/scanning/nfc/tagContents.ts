import type { NfcTag } from '@/app/platform/nfcPlatform'
import { combine, err, ok, type Result, RfidTagUid, RuntimeError } from '@/domain/kernel'

/** The inputs of the tag codec. */
export type TagContents = {
  /** Empty on a tag without a text record. */
  text: string
  uid: number
}

const UID_DIGITS = 8
/** The bits of a text record's first byte that count the characters of the language code after it. */
const LANGUAGE_LENGTH = 0x3f

export const parseTagContents = (tag: NfcTag | null | undefined): Result<TagContents> => {
  if (!tag) return err(new RuntimeError('No tag contents received'))
  return combine(ok(firstTextOf(tag)), uidOf(tag)).map(([text, uid]) => ({ text, uid }))
}

const uidOf = (tag: NfcTag): Result<number> => {
  const digits = idDigitsOf(tag)
  if (digits === '') return err(new RuntimeError('Could not extract manufacturerId'))
  return RfidTagUid.fromString(digits.slice(0, UID_DIGITS).padStart(UID_DIGITS, '0'))
}

const idDigitsOf = ({ id = '' }: NfcTag): string => {
  const text = typeof id === 'string' ? id : id.map(byte => byte.toString(16).padStart(2, '0')).join('')
  return text.replace(/[^0-9a-f]/gi, '').toUpperCase()
}

const firstTextOf = ({ ndefMessage = [] }: NfcTag): string => {
  const record = ndefMessage.find(({ type }) => String.fromCharCode(...type) === 'T')
  const [status = 0, ...rest] = record?.payload ?? []
  return decodePayload(rest.slice(status & LANGUAGE_LENGTH))
}

/** UTF-8, up to three bytes a character. Tags in use were written for this reading, which differs from the browser's. */
export const decodePayload = (bytes: readonly number[]): string => {
  let text = ''
  for (let position = 0; position < bytes.length; ) {
    const lead = bytes[position] as number
    const length = lead < 0x80 ? 1 : lead < 0xe0 ? 2 : lead < 0xf0 ? 3 : 0
    if (length === 0) {
      position++
      continue
    }
    if (position + length > bytes.length) break
    const leadBits = length === 1 ? lead : lead & (length === 2 ? 0x1f : 0x0f)
    const rest = bytes.slice(position + 1, position + length)
    text += String.fromCharCode(rest.reduce((code, byte) => (code << 6) | (byte & 0x3f), leadBits))
    position += length
  }
  return text
}
