import {
  type EntityEvent,
  EntityEventStorageEntityVersionMismatch,
  type EntityId,
  type ExpectingEvent,
  type FullEntityId,
  NotFound,
  ok,
  type ResultAsync,
  serializer,
  type UserId,
} from '@/domain/kernel'
import type { SqlDriver, SqlHandle, SqlRow } from '../sqlite'
import type { DatabaseOptions } from './SqliteDatabase'
import { SqliteUserDatabase } from './SqliteUserDatabase'

export type VersionedEvent = [event: EntityEvent, version: number]
/** With the name of the step that it was recorded in, if others were recorded with it. */
export type RecordedEvent = [event: EntityEvent, version: number, step?: string]

interface EventStorageOptions extends DatabaseOptions {
  readChunkSize?: number
}

type EventOfStep = readonly [event: ExpectingEvent, step?: string]

/** More than a command changes; the rest waits for the next event. */
const MAX_MARKS_REMOVED_AT_ONCE = 500

/** Every event recorded on the handset, until a synchronisation has brought it to the server. */
export class SqliteEventStorage extends SqliteUserDatabase {
  /** The entities written since the last event, with their versions: their marks go with the next event's commit. */
  private written = new Map<EntityId, number>()

  constructor(driver: SqlDriver, { dbName = 'events.sqlite', dbPath, readChunkSize = 100 }: EventStorageOptions = {}) {
    super(driver, dbName, dbPath)
    this.readChunkSize = readChunkSize
  }

  override getInitSql(): readonly string[] {
    return [
      `CREATE TABLE IF NOT EXISTS versions (
        user_id BLOB, entity_id BLOB, version INTEGER,
        PRIMARY KEY (user_id, entity_id)
      )`,
      `CREATE TABLE IF NOT EXISTS events (
        _row_id INTEGER PRIMARY KEY,
        user_id BLOB, tenant_id BLOB, facility_id BLOB, entity_id BLOB, version INTEGER, event TEXT,
        UNIQUE (user_id, entity_id, version)
      )`,
      // The entities whose last event may be missing from their stored state. Without these marks a start would have to
      // compare every entity that has events.
      `CREATE TABLE IF NOT EXISTS unwritten_entities (
        user_id BLOB, entity_id BLOB, version INTEGER,
        PRIMARY KEY (user_id, entity_id)
      )`,
      'INSERT OR IGNORE INTO unwritten_entities SELECT user_id, entity_id, version FROM versions',
      'CREATE TABLE IF NOT EXISTS answered_events (user_id BLOB PRIMARY KEY, last_row_id INTEGER)',
      'ALTER TABLE events ADD COLUMN step TEXT',
      // What the server has refused, until it is recorded again or its user was told that it is lost.
      'CREATE TABLE IF NOT EXISTS refusals (user_id BLOB PRIMARY KEY, refusals TEXT)',
    ]
  }

  override setUserId(userId?: UserId): void {
    super.setUserId(userId)
    this.written.clear()
  }

  /** Stores the event as the version after the expected one, or fails when the store holds another version. */
  append(event: EntityEvent, expectedVersion?: number): ResultAsync<number> {
    return this.appendAll([[event, expectedVersion]]).map(() => versionAfter(expectedVersion))
  }

  /** As `append`, with all of the events or none. */
  appendAll(events: readonly ExpectingEvent[]): ResultAsync<void> {
    const step = events.length > 1 ? events[0]?.[0].id : undefined
    return this.withTx((tx, user) =>
      this.insertAll(
        tx,
        user,
        events.map(event => [event, step]),
      ),
    )
  }

  /** Appends what the server refused, on the state that it has sent, and keeps what is left of the refusals. */
  appendAgain(events: readonly EventOfStep[], refusals: string, userId: UserId): ResultAsync<void> {
    return this.withTx(async (tx, user) => {
      await Promise.all([this.insertAll(tx, user, events), storeRefusals(tx, user, refusals)])
    }, userId)
  }

  async *readEvents(fullId: FullEntityId, firstVersion: number): AsyncGenerator<VersionedEvent, void> {
    const ids = [fullId.tenantId, fullId.facilityId, fullId.entityId].map(id => this.toBinary(id))
    let first = firstVersion
    const readChunk = (db: SqlHandle, user: Uint8Array) =>
      db.execute(
        `SELECT event, version FROM events
        WHERE user_id = ? AND tenant_id = ? AND facility_id = ? AND entity_id = ? AND version >= ?
        ORDER BY version LIMIT ?`,
        [user, ...ids, first, this.readChunkSize],
      )
    yield* this.readInChunks(readChunk, toVersioned, last => {
      first = Number(last.version) + 1
    })
  }

  /** Everything that the user recorded, in the order of recording. */
  async *readAllEvents(): AsyncGenerator<RecordedEvent, void> {
    let cursor = 0
    // The plus keeps SQLite from the index on the user, after which it would sort all events again for every chunk.
    const readChunk = (db: SqlHandle, user: Uint8Array) =>
      db.execute(
        'SELECT event, version, step, _row_id FROM events WHERE +user_id = ? AND _row_id > ? ORDER BY _row_id LIMIT ?',
        [user, cursor, this.readChunkSize],
      )
    yield* this.readInChunks(readChunk, toRecorded, last => {
      cursor = Number(last._row_id)
    })
  }

  getLastEventVersion(fullId: FullEntityId): ResultAsync<number> {
    return this.withDb(async (db, user) => {
      const version = await this.findVersion(db, user, this.toBinary(fullId.entityId))
      if (version !== undefined) return version
      throw new NotFound(`Entity not found in event store: ${fullId.entityType}=${fullId.entityId}`, fullId)
    })
  }

  deleteAllEvents(userId?: UserId): ResultAsync<void> {
    return this.withTx(async (tx, user) => {
      await tx.execute('DELETE FROM events WHERE user_id = ?', [user])
      await tx.execute('DELETE FROM versions WHERE user_id = ?', [user])
      await tx.execute('DELETE FROM unwritten_entities WHERE user_id = ?', [user])
      await tx.execute('DELETE FROM answered_events WHERE user_id = ?', [user])
    }, userId)
  }

  /**
   * Takes note that the server has answered every event of the user, and of what it refused. While its answer is being
   * stored, some entities are in the server's state and others in ours: the events fit neither any more.
   */
  markAnswered(userId: UserId, refusals?: string): ResultAsync<void> {
    return this.withTx(async (tx, user) => {
      await Promise.all([
        tx.execute(
          `INSERT OR REPLACE INTO answered_events (user_id, last_row_id)
          SELECT user_id, max(_row_id) FROM events WHERE user_id = ? GROUP BY user_id`,
          [user],
        ),
        refusals !== undefined && storeRefusals(tx, user, refusals),
      ])
    }, userId)
  }

  /** As the last synchronisation left them. */
  fetchRefusals(userId: UserId): ResultAsync<string | undefined> {
    return this.withDb(async (db, user) => {
      const { rows } = await db.execute('SELECT refusals FROM refusals WHERE user_id = ?', [user])
      return rows[0] && String(rows[0].refusals)
    }, userId)
  }

  deleteRefusals(userId: UserId): ResultAsync<void> {
    return this.withDb(async (db, user) => {
      await db.execute('DELETE FROM refusals WHERE user_id = ?', [user])
    }, userId)
  }

  /** Deletes the answered events of a synchronisation that did not come to its end, when what belongs to them is gone. */
  deleteAnswered(forgetRest: () => ResultAsync<void>): ResultAsync<void> {
    const isAnswered = 'SELECT 1 FROM answered_events WHERE user_id = ?'
    return this.withDb(async (db, user) => (await db.execute(isAnswered, [user])).rows.length > 0).andThen(isLeft =>
      isLeft ? forgetRest().andThen(() => this.withTx((tx, user) => deleteAnswered(tx, user))) : ok(),
    )
  }

  /** Takes note that the entity's stored state holds its events up to that version. */
  noteWritten(entityId: EntityId, version: number): void {
    this.written.set(entityId, version)
  }

  /** For every user: as if no event had ever reached the state of its entity. */
  markAllUnwritten(): ResultAsync<void> {
    this.written.clear()
    return this.withEverybody(async db => {
      await db.execute(
        `INSERT OR REPLACE INTO unwritten_entities (user_id, entity_id, version)
        SELECT user_id, entity_id, version FROM versions`,
      )
    })
  }

  /** The entities whose last events may be missing from their stored state, because the application ended in between. */
  findUnwritten(): ResultAsync<FullEntityId[]> {
    return this.withDb(async (db, user) => {
      // CROSS keeps SQLite from going through all events to find the few that are marked.
      const { rows } = await db.execute(
        `SELECT event FROM unwritten_entities CROSS JOIN events USING (user_id, entity_id, version) WHERE user_id = ?`,
        [user],
      )
      return rows.map(row => {
        const { entityType, entityId, tenantId, facilityId } = toEvent(row).metadata
        return { entityType, entityId, tenantId, facilityId }
      })
    })
  }

  private async insertAll(tx: SqlHandle, user: Uint8Array, events: readonly EventOfStep[]): Promise<void> {
    for (const [[{ metadata }]] of events) this.written.delete(metadata.entityId)
    // Asked for at once, the statements go in one trip to the engine.
    const [, ...allocated] = await Promise.all([
      this.removeMarks(tx, user),
      ...events.map(event => this.insert(tx, user, event)),
    ])
    const refused = events[allocated.indexOf(false)]
    if (!refused) return
    const [event, expectedVersion] = refused[0]
    const actualVersion = await this.findVersion(tx, user, this.toBinary(event.metadata.entityId))
    throw new EntityEventStorageEntityVersionMismatch(event, expectedVersion, actualVersion)
  }

  /** Answers whether the entity had the expected version; without one it is new, and any stored version refuses it. */
  private async insert(
    tx: SqlHandle,
    user: Uint8Array,
    [[event, expectedVersion], step]: EventOfStep,
  ): Promise<boolean> {
    const { entityId, tenantId, facilityId } = event.metadata
    const entity = this.toBinary(entityId)
    const version = versionAfter(expectedVersion)
    const eventText = serializer.serialize(event)
    const [allocated] = await Promise.all([
      tx.execute(
        `INSERT INTO versions (user_id, entity_id, version) VALUES (?, ?, ?)
        ON CONFLICT (user_id, entity_id) DO UPDATE SET version = excluded.version WHERE version = ?`,
        [user, entity, version, expectedVersion],
      ),
      // Only when the version was allocated: `changes` counts the rows of the statement before.
      tx.execute(
        `INSERT INTO events (user_id, tenant_id, facility_id, entity_id, version, event, step)
        SELECT ?, ?, ?, ?, ?, json(?), ? WHERE changes() > 0`,
        [user, this.toBinary(tenantId), this.toBinary(facilityId), entity, version, eventText, step],
      ),
      tx.execute('INSERT OR REPLACE INTO unwritten_entities (user_id, entity_id, version) VALUES (?, ?, ?)', [
        user,
        entity,
        version,
      ]),
    ])
    return allocated.changes > 0
  }

  private async findVersion(db: SqlHandle, user: Uint8Array, entity: Uint8Array): Promise<number | undefined> {
    const { rows } = await db.execute('SELECT version FROM versions WHERE user_id = ? AND entity_id = ?', [
      user,
      entity,
    ])
    return rows[0] && Number(rows[0].version)
  }

  private async removeMarks(tx: SqlHandle, user: Uint8Array): Promise<void> {
    const written = [...this.written].slice(0, MAX_MARKS_REMOVED_AT_ONCE)
    if (written.length === 0) return
    // A mark that a later event has raised stays. One that stays for another reason costs the next start one look.
    for (const [entityId] of written) this.written.delete(entityId)
    await tx.execute(
      `DELETE FROM unwritten_entities
      WHERE user_id = ? AND (entity_id, version) IN (VALUES ${written.map(() => '(?, ?)').join(', ')})`,
      [user, ...written.flatMap(([entityId, version]) => [this.toBinary(entityId), version])],
    )
  }
}

const versionAfter = (expectedVersion = -1) => expectedVersion + 1

async function storeRefusals(tx: SqlHandle, user: Uint8Array, refusals: string): Promise<void> {
  await tx.execute('INSERT OR REPLACE INTO refusals (user_id, refusals) VALUES (?, ?)', [user, refusals])
}

async function deleteAnswered(tx: SqlHandle, user: Uint8Array): Promise<void> {
  await tx.execute(
    `DELETE FROM events
    WHERE user_id = ?1 AND _row_id <= (SELECT last_row_id FROM answered_events WHERE user_id = ?1)`,
    [user],
  )
  for (const table of ['versions', 'unwritten_entities']) {
    await tx.execute(
      `DELETE FROM ${table} WHERE user_id = ?1 AND entity_id NOT IN (SELECT entity_id FROM events WHERE user_id = ?1)`,
      [user],
    )
  }
  await tx.execute('DELETE FROM answered_events WHERE user_id = ?', [user])
}

const toRecorded = (row: SqlRow): RecordedEvent => [...toVersioned(row), row.step ? String(row.step) : undefined]
const toVersioned = (row: SqlRow): VersionedEvent => [toEvent(row), Number(row.version)]
const toEvent = (row: SqlRow) => serializer.deserialize<EntityEvent>(String(row.event))
