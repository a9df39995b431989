import {
  type AnyQuery,
  CDateTime,
  type EntityId,
  type EntityProps,
  type FullEntityId,
  type FullEntityIdContext,
  fromThrowable,
  type IdsOrAnyQuery,
  isIds,
  NotFound,
  type ResultAsync,
  serializer,
  type Total,
  type TotalsOf,
  type UserId,
} from '@/domain/kernel'
import { DatetimeProvider } from '../context/DatetimeProvider'
import type { SqlDriver, SqlParam, SqlRow } from '../sqlite'
import { buildConditionSql, extract, extractJson } from './conditionSql'
import type { DatabaseOptions } from './SqliteDatabase'
import { SqliteUserDatabase } from './SqliteUserDatabase'

export interface StoredEntity {
  fullEntityId: FullEntityId
  serializedProps: string
}

export interface LastSync {
  userId: UserId
  seq: number
  updatedAt: CDateTime
}

/** SQLite binds at most 32,766 values to a statement. */
const MAX_IDS_PER_QUERY = 30_000

/** The current state of every entity that the handset knows, for each of its users. */
export class SqliteEntityStorage extends SqliteUserDatabase {
  constructor(driver: SqlDriver, { dbName = 'entities.sqlite', dbPath }: DatabaseOptions = {}) {
    super(driver, dbName, dbPath)
  }

  override getInitSql(): readonly string[] {
    return [
      'CREATE TABLE IF NOT EXISTS sync_seq (user_id BLOB PRIMARY KEY, seq INTEGER, updated_at INTEGER)',
      `CREATE TABLE IF NOT EXISTS entities (
        user_id BLOB, entity_type TEXT, entity_id BLOB, tenant_id BLOB, facility_id BLOB, props BLOB,
        PRIMARY KEY (user_id, entity_id)
      )`,
      `CREATE INDEX IF NOT EXISTS idx_entities_facility_id_entity_type
        ON entities (user_id, facility_id, entity_type)`,
      // What lists ask for again and again: who or what holds the entity, the barrels of a farm harvest, the bags of a
      // storage.
      indexOn('idx_entities_location', ['location', 'id'], ['location', 'type'], ['locationStatus']),
      indexOn('idx_entities_farm_harvest_id', ['farmHarvestId']),
      indexOn('idx_entities_storage_id', ['storageId']),
      // Thousands of barrels may stand in one place. With all that pickers ask of them, this takes the first one's place.
      'DROP INDEX IF EXISTS idx_entities_location',
      indexOn(
        'idx_entities_place',
        ['location', 'id'],
        ['location', 'type'],
        ['locationStatus'],
        ['contentsStatus'],
        ['rfidTagStatus'],
        ['labelNumber'],
      ),
      // The batches that lie somewhere, in the order of their lists: those of all years are never read for one page.
      indexOn('idx_entities_location_type', ['location', 'type'], ['locationChangedAt', 'datetime']),
      // Lists in the order of the labels, and whatever is looked for by its label.
      indexOn('idx_entities_label_number', ['labelNumber'], ['rfidTagStatus']),
      // How full a storage is, without a look at its bags.
      'DROP INDEX IF EXISTS idx_entities_storage_id',
      indexOn('idx_entities_storage_contents', ['storageId'], ['totalWeightInGrams']),
      // The same of a shipment.
      indexOn('idx_entities_shipment_contents', ['shipmentId'], ['totalWeightInGrams']),
      // Who holds the barrels that are away, too.
      'DROP INDEX IF EXISTS idx_entities_location_type',
      indexOn(
        'idx_entities_place_type',
        ['location', 'type'],
        ['locationChangedAt', 'datetime'],
        ['locationStatus'],
        ['location', 'id'],
      ),
      // The bags that may join a shipment, in the order of their labels.
      indexOn('idx_entities_grade', ['grade'], ['status'], ['labelNumber']),
      // What belongs to a farmer, a batch or a bag.
      indexOn('idx_entities_farmer_id', ['farmerId']),
      indexOn('idx_entities_batch_id', ['batchId']),
      indexOn('idx_entities_jute_bag_id', ['juteBagId']),
      // Who is who in a list of thousands.
      `CREATE INDEX IF NOT EXISTS idx_entities_name
        ON entities (user_id, facility_id, entity_type, ${NAME}, ${extractJson(['photoId'])}, tenant_id, entity_id)
        WHERE ${NAME} IS NOT NULL`,
      // The entities that were changed here since the last synchronisation, as the server had sent them.
      `CREATE TABLE IF NOT EXISTS sent_entities (
        user_id BLOB, entity_id BLOB, props BLOB,
        PRIMARY KEY (user_id, entity_id)
      )`,
    ]
  }

  /** Stores the entity's state. A row keeps the type, tenant and facility that it began with. */
  upsert({ fullEntityId, serializedProps }: StoredEntity): ResultAsync<void> {
    const { entityType, entityId, tenantId, facilityId } = fullEntityId
    return this.withDb(async (db, user) => {
      await db.execute(
        `INSERT INTO entities (user_id, tenant_id, facility_id, entity_type, entity_id, props)
        VALUES (?, ?, ?, ?, ?, jsonb(?))
        ON CONFLICT (user_id, entity_id) DO UPDATE SET props = excluded.props`,
        [
          user,
          this.toBinary(tenantId),
          this.toBinary(facilityId),
          entityType,
          this.toBinary(entityId),
          serializedProps,
        ],
      )
    })
  }

  /** Before the first own change of an entity replaces the state that the server has sent. */
  keepSent(entityId: EntityId): ResultAsync<void> {
    return this.withDb(async (db, user) => {
      await db.execute(
        `INSERT OR IGNORE INTO sent_entities (user_id, entity_id, props)
        SELECT user_id, entity_id, props FROM entities WHERE user_id = ? AND entity_id = ?`,
        [user, this.toBinary(entityId)],
      )
    })
  }

  /** The props that the server has sent, as far as it has sent any. */
  fetchSent(entityId: EntityId): ResultAsync<string | undefined> {
    return this.withDb(async (db, user) => {
      const { rows } = await db.execute(
        `SELECT json(props) AS props FROM sent_entities WHERE user_id = ?1 AND entity_id = ?2
        UNION ALL SELECT json(props) FROM entities WHERE user_id = ?1 AND entity_id = ?2 LIMIT 1`,
        [user, this.toBinary(entityId)],
      )
      return rows[0] && String(rows[0].props)
    })
  }

  /** Before news take the place of what was changed here. */
  forgetSent(): ResultAsync<void> {
    return this.withDb(async (db, user) => {
      await db.execute('DELETE FROM sent_entities WHERE user_id = ?', [user])
    })
  }

  delete(fullId: FullEntityId): ResultAsync<void> {
    return this.withDb(async (db, user) => {
      await db.execute(`DELETE FROM entities WHERE ${IS_ENTITY}`, [user, ...this.bindFullId(fullId)])
    })
  }

  /** The entity's props as JSON text, or `NotFound`. */
  fetchOne(fullId: FullEntityId): ResultAsync<string> {
    return this.withDb(async (db, user) => {
      const { rows } = await db.execute(`SELECT json(props) AS props FROM entities WHERE ${IS_ENTITY} LIMIT 1`, [
        user,
        ...this.bindFullId(fullId),
      ])
      if (rows[0]) return String(rows[0].props)
      throw new NotFound(`Entity of type ${fullId.entityType} not found by ID=${fullId.entityId}`, fullId)
    })
  }

  /** The version of the entity's stored state, if there is one. */
  fetchVersion(fullId: FullEntityId): ResultAsync<number | undefined> {
    return this.withDb(async (db, user) => {
      const { rows } = await db.execute(
        `SELECT props ->> '$.entityVersion' AS version FROM entities WHERE ${IS_ENTITY}`,
        [user, ...this.bindFullId(fullId)],
      )
      return rows[0] && Number(rows[0].version)
    })
  }

  fetchMany(entityType: string, context: FullEntityIdContext, condition: IdsOrAnyQuery): ResultAsync<StoredEntity[]> {
    const { tenantId, facilityId } = context
    const columns = [ID, 'json(props) AS props']
    return this.query(entityType, context, condition, columns, row => ({
      fullEntityId: { entityType, entityId: readId(row), tenantId, facilityId },
      serializedProps: String(row.props),
    }))
  }

  /** Some fields of each of the entities, by its id. One without the first field is left out. */
  fetchFields(
    entityType: string,
    fields: readonly string[],
    { tenantId, facilityId }: FullEntityIdContext,
    ids: readonly EntityId[],
  ): ResultAsync<ReadonlyMap<EntityId, EntityProps>> {
    const paths = fields.map(field => extractJson([field]))
    const read = (row: SqlRow): [EntityId, EntityProps][] => {
      const state = `{${fields.map((field, i) => `${JSON.stringify(field)}:${row[`field${i}`]}`)}}`
      // As in other lists, one that can't be read is left out, not the others.
      const found: EntityProps = readState(state).unwrapOr({})
      return found[fields[0] ?? ''] === undefined ? [] : [[readId(row), found]]
    }
    return this.withDb(async (db, user) => {
      // The sign has the engine go through an index with all of the fields, and not look up each of the entities.
      const { rows } = await db.execute(
        `SELECT ${ID}, ${paths.map((path, i) => `${path} AS field${i}`).join(', ')} FROM entities
        WHERE user_id = ? AND entity_type = ? AND tenant_id = ? AND facility_id = ? AND ${paths[0]} IS NOT NULL
          AND +entity_id IN (SELECT unhex(value, '-') FROM json_each(?))`,
        [user, entityType, this.toBinary(tenantId), this.toBinary(facilityId), JSON.stringify(ids)],
      )
      return new Map(rows.flatMap(read))
    })
  }

  /** How many entities match, whatever page of them the condition asks for. */
  count(entityType: string, context: FullEntityIdContext, condition: IdsOrAnyQuery): ResultAsync<number> {
    const all = isIds(condition) ? condition : withoutPage(condition)
    const counts = this.query(entityType, context, all, ['count(*) AS count'], row => Number(row.count))
    return counts.map(([first = 0, ...more]) => more.reduce((sum, count) => sum + count, first))
  }

  /** Of all that match, whatever page of them the condition asks for. Those without a value to go `by` are left out. */
  totals(
    entityType: string,
    { by, of }: TotalsOf,
    context: FullEntityIdContext,
    condition: AnyQuery,
  ): ResultAsync<ReadonlyMap<string, Total>> {
    const key = extract(by.split('.'))
    const part = of === undefined ? '0' : extract(of.split('.'))
    return this.withDb(async (db, user) => {
      const columns = [`${key} AS key`, `${part} AS part`]
      const { sql, bindings } = this.buildQuery(entityType, user, context, withoutPage(condition), columns)
      // The limit keeps the two queries apart. As one, they would read every entity, though an index has all of it.
      const matching = `${sql} AND ${key} IS NOT NULL LIMIT -1`
      const { rows } = await db.execute(
        `SELECT key, count(*) AS count, total(part) AS sum FROM (${matching}) GROUP BY key`,
        bindings,
      )
      return new Map(rows.map(row => [String(row.key), { count: Number(row.count), sum: Number(row.sum) }]))
    })
  }

  buildQuery(
    entityType: string,
    user: Uint8Array,
    { tenantId, facilityId }: FullEntityIdContext,
    condition: IdsOrAnyQuery,
    columns: readonly string[],
  ): { sql: string; bindings: SqlParam[] } {
    const { wheres, tail, bindings } = buildConditionSql(isIds(condition) ? { id: condition } : condition)
    // Found by their ids: without the signs, the engine would look through all entities of the type for them.
    const by = isIds(condition) || condition.id ? '+' : ''
    const all = ['user_id = ?', `${by}entity_type = ?`, 'tenant_id = ?', `${by}facility_id = ?`, ...wheres]
    return {
      sql: `SELECT ${columns.join(', ')} FROM entities WHERE ${all.join(' AND ')} ${tail}`,
      bindings: [user, entityType, this.toBinary(tenantId), this.toBinary(facilityId), ...bindings],
    }
  }

  /** 0 for a user who never synchronised on this handset. */
  fetchLastSyncSeq(): ResultAsync<number> {
    return this.getLastSync().map(lastSync => lastSync?.seq ?? 0)
  }

  /** Stamped with the corrected clock, by which the age of the synchronisation is measured later. */
  storeLastSyncSeq(seq: number): ResultAsync<void> {
    const now = DatetimeProvider.getInstance().getCurrentDateTime()
    return this.withDb(async (db, user) => {
      await db.execute(
        `INSERT INTO sync_seq (user_id, seq, updated_at) VALUES (?, ?, ?)
        ON CONFLICT (user_id) DO UPDATE SET seq = excluded.seq, updated_at = excluded.updated_at`,
        [user, seq, now.toMillis()],
      )
    })
  }

  getLastSync(): ResultAsync<LastSync | undefined> {
    return this.withDb(async (db, user) => {
      const { rows } = await db.execute('SELECT user_id, seq, updated_at FROM sync_seq WHERE user_id = ?', [user])
      return rows[0] && this.parseLastSyncRow(rows[0])
    })
  }

  parseLastSyncRow(row: SqlRow): LastSync {
    return {
      userId: this.fromBinary(row.user_id),
      seq: Number(row.seq),
      updatedAt: CDateTime.fromMillis(Number(row.updated_at)),
    }
  }

  eraseUserData(userId?: UserId): ResultAsync<void> {
    return this.withTx(async (tx, user) => {
      await tx.execute('DELETE FROM entities WHERE user_id = ?', [user])
      await tx.execute('DELETE FROM sent_entities WHERE user_id = ?', [user])
      await tx.execute('DELETE FROM sync_seq WHERE user_id = ?', [user])
    }, userId)
  }

  private query<T>(
    entityType: string,
    context: FullEntityIdContext,
    condition: IdsOrAnyQuery,
    columns: readonly string[],
    read: (row: SqlRow) => T,
  ): ResultAsync<T[]> {
    return this.withDb(async (db, user) => {
      const conditions = isIds(condition) ? splitIds(condition) : [condition]
      const answers = conditions.map(part => {
        const { sql, bindings } = this.buildQuery(entityType, user, context, part, columns)
        return db.execute(sql, bindings)
      })
      return (await Promise.all(answers)).flatMap(answer => answer.rows.map(read))
    })
  }

  private bindFullId({ tenantId, facilityId, entityType, entityId }: FullEntityId): SqlParam[] {
    return [this.toBinary(tenantId), this.toBinary(facilityId), entityType, this.toBinary(entityId)]
  }
}

/** As text: thousands of small binaries take a browser's worker longer than all that comes with them. */
const ID = 'hex(entity_id) AS id'
const readId = ({ id }: SqlRow): EntityId =>
  String(id)
    .toLowerCase()
    .replace(/^(.{8})(.{4})(.{4})(.{4})/, '$1-$2-$3-$4-')

const readState = fromThrowable((text: string) => serializer.deserialize<EntityProps>(text))

const NAME = extractJson(['name'])
const IS_ENTITY = 'user_id = ? AND tenant_id = ? AND facility_id = ? AND entity_type = ? AND entity_id = ?'

/**
 * Serves conditions that read the same path. Entities without a value there take no room in it. What conditions ask for
 * besides is answered without a look at the entities, of which a handset that just started has read none.
 */
const indexOn = (name: string, path: readonly string[], ...besides: (readonly string[])[]) =>
  `CREATE INDEX IF NOT EXISTS ${name}
    ON entities (user_id, facility_id, entity_type, ${[path, ...besides].map(extract).join(', ')}, tenant_id)
    WHERE ${extract(path)} IS NOT NULL`

function withoutPage({ $orderBy, $limit, $offset, ...conditions }: AnyQuery): AnyQuery {
  return conditions
}

function splitIds(ids: readonly EntityId[]): (readonly EntityId[])[] {
  if (ids.length <= MAX_IDS_PER_QUERY) return [ids]
  // Within one statement a repeated id finds its entity once; across several it would find it again.
  const distinct = [...new Set(ids)]
  const parts: EntityId[][] = []
  for (let i = 0; i < distinct.length; i += MAX_IDS_PER_QUERY) parts.push(distinct.slice(i, i + MAX_IDS_PER_QUERY))
  return parts
}
