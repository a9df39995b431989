import type { Entity, TenantId } from '@/domain'
import { Contents } from '../http/Contents'
import type { Database } from '../storage/Database'

/** The bytes of files and of profile photos. */
export class FileContents {
  constructor(private readonly db: Database) {}

  /** Entities get their ids on handsets, so only those of one tenant are sure to differ. */
  static keyOf({ tenantId, id }: Pick<Entity, 'tenantId' | 'id'>): string {
    return `${tenantId}_${id}`
  }

  find(key: string): Contents | undefined {
    const row = this.db.first<{ mimeType: string; bytes: Uint8Array }>(
      'SELECT mime_type AS mimeType, contents AS bytes FROM files WHERE id = ?',
      key,
    )
    return row && new Contents(row.mimeType, row.bytes)
  }

  has(key: string): boolean {
    return this.db.first('SELECT 1 FROM files WHERE id = ?', key) !== undefined
  }

  add(key: string, { mimeType, bytes }: Contents): void {
    this.db.run('INSERT OR REPLACE INTO files (id, mime_type, contents) VALUES (?, ?, ?)', key, mimeType, bytes)
  }

  /** Those of every entity; people keep their profile photos. */
  removeAllOf(tenantId: TenantId): void {
    this.db.run("DELETE FROM files WHERE id LIKE ? || '_%'", tenantId)
  }

  remove(key: string): void {
    this.db.run('DELETE FROM files WHERE id = ?', key)
  }
}
