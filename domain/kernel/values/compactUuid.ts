import { InvalidArgument } from '../errors'
import { err, type Result } from '../result'
import { base64url } from './base64url'
import { binToUuid, type UUIDVersion, uuidToBin, validateUuid } from './uuid'

/** The 22 characters that stand for an id on tags and in printed codes. Tags already written depend on this form. */
export function compressUuid(text: string): string {
  return base64url.encodeBytes(uuidToBin(text))
}

export function decompressUuid(text: string, ...versions: UUIDVersion[]): Result<string> {
  const bytes = base64url.decodeBytes(text)
  if (!bytes) return err(new InvalidArgument(`Invalid compressed UUID: '${text}'`))
  return binToUuid(bytes).andThen(uuid => validateUuid(uuid, ...versions))
}
