import { base64url, type Result } from '@/domain/kernel'
import type { File } from '@/domain/registry'

/** The text by which the server knows a file. Absent fields are left out. */
export function buildFileIdSpec({ id, refEntityType, refEntityId, refEntityFileType }: File): Result<string> {
  return base64url.encode(JSON.stringify({ id, refEntityType, refEntityId, refEntityFileType }))
}
