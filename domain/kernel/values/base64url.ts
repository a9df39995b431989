/*
 * Moves bits through a small buffer: `pending` holds them and `pendingBits` counts those not yet
 * used. Encoding takes in 8 and gives out 6 at a time, decoding the reverse.
 */
import { ok, type Result } from '../result'

const ALPHABET = 'ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz0123456789-_'
const VALUE_OF_CHARACTER = new Map([...ALPHABET].map((character, value) => [character, value]))

/** URL-safe Base64 (RFC 4648, section 5) without padding. */
export const base64url = { encode, encodeBytes, decodeBytes }

function encode(text: string): Result<string> {
  return ok(encodeBytes(new TextEncoder().encode(text)))
}

function encodeBytes(bytes: Uint8Array): string {
  let text = ''
  let pending = 0
  let pendingBits = 0
  for (const byte of bytes) {
    // At most 4 bits are left over from before, so 16 are enough; the mask drops bits already
    // written.
    pending = ((pending << 8) | byte) & 0xffff
    pendingBits += 8
    while (pendingBits >= 6) {
      pendingBits -= 6
      text += ALPHABET[(pending >> pendingBits) & 63]
    }
  }
  // The rest is filled with zeros on the right: the byte 255 gives 63 and then 48, "_w".
  return pendingBits > 0 ? text + ALPHABET[(pending << (6 - pendingBits)) & 63] : text
}

/** Only a text that `encodeBytes` could have written is read, so no two texts name the same bytes. */
function decodeBytes(text: string): Uint8Array | undefined {
  const bytes = new Uint8Array(Math.floor((text.length * 6) / 8))
  let pending = 0
  let pendingBits = 0
  let length = 0
  for (const character of text) {
    const value = VALUE_OF_CHARACTER.get(character)
    if (value === undefined) return undefined
    pending = ((pending << 6) | value) & 0xffff
    pendingBits += 6
    if (pendingBits < 8) continue
    pendingBits -= 8
    bytes[length++] = pending >> pendingBits
  }
  const leftover = pending & ((1 << pendingBits) - 1)
  // Six bits left mean a last character that completed no byte, as in "A".
  return pendingBits >= 6 || leftover !== 0 ? undefined : bytes
}
