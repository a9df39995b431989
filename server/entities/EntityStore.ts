import {
  type CDateTime,
  type Entity,
  type EntityEvent,
  type EntityHeader,
  type EntityId,
  entityManager,
  type FacilityId,
  type FullEntityId,
  serializer,
  type TenantId,
} from '@/domain'
import { countChange, lastChange } from '../storage/changes'
import type { Database } from '../storage/Database'
import { onItsOwn } from './onItsOwn'

export interface RecordedEvent {
  id: string
  entityId: EntityId
  version: number
  text: string
}

export type WrittenEntity = readonly [header: EntityHeader, state: string | undefined]

interface EntityText {
  id: EntityId
  text: string
}

/** What travels: of an entity that has ended the header alone, though its state is kept, since events still reach it. */
const TEXT = "header || char(10) || iif(has_ended, '', state) AS text"

/** The entities and their events. */
export class EntityStore {
  constructor(private readonly db: Database) {}

  /** The entity by its id alone: whose it is, the caller must see to. */
  find(tenantId: TenantId, id: EntityId): Entity | undefined {
    const row = this.db.first<{ header: string; state: string }>(
      'SELECT header, state FROM entities WHERE tenant_id = ? AND id = ?',
      ...[tenantId, id],
    )
    if (!row) return undefined
    const header: EntityHeader = JSON.parse(row.header)
    return onItsOwn(entityManager().serializer.deserializeProps(header, row.state)._unwrapOrThrow())
  }

  has(entity: FullEntityId): boolean {
    return this.textOf(entity) !== undefined
  }

  textOf({ tenantId, facilityId, entityType, entityId }: FullEntityId): string | undefined {
    const row = this.db.first<EntityText>(
      `SELECT ${TEXT} FROM entities WHERE tenant_id = ? AND id = ? AND facility_id = ? AND type = ?`,
      ...[tenantId, entityId, facilityId, entityType],
    )
    return row?.text
  }

  lastChange(tenantId: TenantId): number {
    return lastChange(this.db, tenantId)
  }

  changedSince(change: number, facilityId: FacilityId, withEnded: boolean): EntityText[] {
    return this.db.all(
      `SELECT id, ${TEXT} FROM entities WHERE facility_id = ? AND last_change > ? AND (? OR NOT has_ended)`,
      ...[facilityId, change, withEnded],
    )
  }

  hasEvents(): boolean {
    return this.db.first('SELECT 1 FROM events LIMIT 1') !== undefined
  }

  /** What users have done, in the order in which it came in. */
  allEvents(): EntityEvent[] {
    const rows = this.db.all<{ text: string }>('SELECT text FROM events ORDER BY rowid')
    return rows.map(({ text }) => serializer.deserialize<EntityEvent>(text))
  }

  knowsEvent(tenantId: TenantId, id: string): boolean {
    return this.db.first('SELECT 1 FROM events WHERE tenant_id = ? AND id = ?', tenantId, id) !== undefined
  }

  /** Ends every entity of the tenant, as if somebody had deleted it, and forgets what was done to them. */
  endAll(tenantId: TenantId, at: CDateTime): void {
    this.db.run(
      `UPDATE entities SET last_change = ?, has_ended = 1,
        header = json_set(header, '$.deletedAt', ?), state = json_set(state, '$.deletedAt', json(?))
      WHERE tenant_id = ?`,
      ...[countChange(this.db, tenantId), at.toISO(), serializer.serialize(at), tenantId],
    )
    this.db.run('DELETE FROM events WHERE tenant_id = ?', tenantId)
  }

  /** All of it or nothing, as one change. */
  save(tenantId: TenantId, entities: Iterable<Entity>, events: Iterable<RecordedEvent>): void {
    this.db.transaction(() => {
      const change = countChange(this.db, tenantId)
      for (const entity of entities) this.write(entityManager().serializer.serializeProps(entity, true), change)
      for (const { id, entityId, version, text } of events)
        this.db.run(
          'INSERT INTO events (tenant_id, id, entity_id, version, text) VALUES (?, ?, ?, ?, ?)',
          ...[tenantId, id, entityId, version, text],
        )
    })
  }

  /** Entities as the serializer writes them, as one change. */
  saveTexts(tenantId: TenantId, entities: Iterable<WrittenEntity>): void {
    this.db.transaction(() => {
      const change = countChange(this.db, tenantId)
      for (const entity of entities) this.write(entity, change)
    })
  }

  /** An entity that was changed at the server itself, and the event that did it. */
  saveChange(entity: Entity, event: EntityEvent): void {
    const { id: entityId, entityVersion: version, tenantId } = entity
    this.save(tenantId, [entity], [{ id: event.id, entityId, version, text: serializer.serialize(event) }])
  }

  private write([header, state = '']: WrittenEntity, change: number) {
    const hasEnded = Boolean(header.archivedAt || header.deletedAt)
    this.db.run(
      `INSERT INTO entities (tenant_id, id, type, facility_id, last_change, has_ended, header, state)
      VALUES (?, ?, ?, ?, ?, ?, ?, ?)
      ON CONFLICT (tenant_id, id) DO UPDATE SET
        last_change = excluded.last_change, has_ended = excluded.has_ended, header = excluded.header, state = excluded.state`,
      ...[header.tenantId, header.entityId, header.entityType, header.facilityId],
      ...[change, hasEnded, JSON.stringify(header), state],
    )
  }
}
