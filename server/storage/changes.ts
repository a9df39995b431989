import type { TenantId } from '@/domain'
import type { Database } from './Database'

/** Counts one more change of the tenant's data, of whatever kind. */
export function countChange(db: Database, tenantId: TenantId): number {
  db.run('UPDATE tenants SET last_change = last_change + 1 WHERE id = ?', tenantId)
  return lastChange(db, tenantId)
}

export function lastChange(db: Database, tenantId: TenantId): number {
  return db.first<{ last: number }>('SELECT last_change AS last FROM tenants WHERE id = ?', tenantId)?.last ?? 0
}
