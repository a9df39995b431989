import { sha256 } from '@noble/hashes/sha2.js'
import { utf8ToBytes } from '@noble/hashes/utils.js'
import { base64url } from '../values/base64url'

export const CHECK_TEXT_LENGTH = 8

/**
 * The eight characters that guard a tag or a printed code against damage and copying. It takes no secret key, so it
 * proves no author. Tags already written and notes already printed depend on it.
 */
export function checkText(...parts: [prefix: string, data: string, number: number]): string {
  const digest = sha256(utf8ToBytes(parts.join('|')))
  return base64url.encodeBytes(digest.subarray(0, 6))
}
