/*
 * Keeps users and regions per facility in two SQLite tables, with a memory copy in front of the
 * users only. A store upserts what it is given under a sequence number, then deletes the rows with
 * a lower one, so the numbers have to grow from one synchronisation to the next. Reads of users
 * try memory first and fill it from the table.
 */
import { type FacilityId, okAsync, type RegionId, type ResultAsync, type UserId } from '@/domain/kernel'
import type { SqlDriver } from '../sqlite'
import { type DatabaseOptions, SqliteDatabase } from './SqliteDatabase'

/** What the server tells of a facility's user. */
export interface FacilityUser {
  name?: unknown
  photoUrl?: string
  [field: string]: unknown
}
export type FacilityUsers = Record<UserId, FacilityUser>
export type Regions = Record<RegionId, string>

/** The people and the regions of the facilities, shared by everyone who signs in on the handset. */
export class SqliteFacilityDataStorage extends SqliteDatabase {
  /**
   * An empty object counts as a hit too, so a facility without users is looked up in the table
   * only once.
   */
  private readonly facilityUsersCache = new Map<FacilityId, FacilityUsers | undefined>()

  constructor(driver: SqlDriver, { dbName = 'facility-data.sqlite', dbPath }: DatabaseOptions = {}) {
    super(driver, dbName, dbPath)
  }

  override getInitSql(): readonly string[] {
    return [
      `CREATE TABLE IF NOT EXISTS users (
        facility_id BLOB, user_id BLOB, user_data BLOB, seq INTEGER,
        PRIMARY KEY (facility_id, user_id)
      )`,
      `CREATE TABLE IF NOT EXISTS regions (
        facility_id BLOB, region_id BLOB, region_name TEXT, seq INTEGER,
        PRIMARY KEY (facility_id, region_id)
      )`,
    ]
  }

  /** Replaces what earlier synchronisations stored. Readers get the new users at once. */
  storeFacilityUsers(facilityId: FacilityId, users: FacilityUsers, seq: number): ResultAsync<void> {
    // Set before the database is touched, so that a `getFacilityUsers` still waiting for its rows
    // finds these instead.
    this.facilityUsersCache.set(facilityId, users)
    return this.withDb(async db => {
      const upsert = `INSERT INTO users (facility_id, user_id, user_data, seq) VALUES (?, ?, jsonb(?), ?)
        ON CONFLICT (facility_id, user_id) DO UPDATE SET user_data = excluded.user_data, seq = excluded.seq`
      const facility = this.toBinary(facilityId)
      await Promise.all(
        Object.entries(users).map(([userId, user]) =>
          db.execute(upsert, [facility, this.toBinary(userId), JSON.stringify(user), seq]),
        ),
      )
      // The upserts have raised everyone still present to `seq`, so those left out fall below it.
      // The condition names no facility: storing one under 12 also removes another's rows from 11,
      // while facilities stored under the same number keep theirs. Users left out of a repeated
      // store with an equal number stay.
      await db.execute('DELETE FROM users WHERE seq < ?', [seq])
    })
  }

  getFacilityUsers(facilityId: FacilityId): ResultAsync<FacilityUsers> {
    const cached = this.facilityUsersCache.get(facilityId)
    if (cached) return okAsync(cached)
    return this.fetchFacilityUsers(facilityId).map(stored => {
      // A synchronisation may have brought newer ones meanwhile.
      const users = this.facilityUsersCache.get(facilityId) ?? stored
      this.facilityUsersCache.set(facilityId, users)
      return users
    })
  }

  /**
   * Goes past memory to the table and leaves memory as it is. An unknown facility gives an empty
   * object.
   */
  fetchFacilityUsers(facilityId: FacilityId): ResultAsync<FacilityUsers> {
    return this.withDb(async db => {
      const { rows } = await db.execute(
        'SELECT user_id, json(user_data) AS user_data FROM users WHERE facility_id = ?',
        [this.toBinary(facilityId)],
      )
      return Object.fromEntries(rows.map(row => [this.fromBinary(row.user_id), JSON.parse(String(row.user_data))]))
    })
  }

  /**
   * Works like `storeFacilityUsers` without the memory copy, and its cleanup likewise reaches
   * across all facilities.
   */
  storeRegions(facilityId: FacilityId, regions: Regions, seq: number): ResultAsync<void> {
    return this.withDb(async db => {
      const upsert = `INSERT INTO regions (facility_id, region_id, region_name, seq) VALUES (?, ?, ?, ?)
        ON CONFLICT (facility_id, region_id) DO UPDATE SET region_name = excluded.region_name, seq = excluded.seq`
      const facility = this.toBinary(facilityId)
      await Promise.all(
        Object.entries(regions).map(([regionId, name]) =>
          db.execute(upsert, [facility, this.toBinary(regionId), name, seq]),
        ),
      )
      await db.execute('DELETE FROM regions WHERE seq < ?', [seq])
    })
  }
}
