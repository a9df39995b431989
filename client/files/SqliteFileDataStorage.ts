/*
 * Stores file contents in two tables, one for files waiting to be uploaded and one for files on
 * the server. Each public operation turns ids into bytes, runs its statement through the base
 * class, which supplies the database handle and the user's id, and turns rows back into FileData
 * objects. The user's id is part of both primary keys and of every condition, so the same file can
 * be held for several users without their records touching. Lookups and deletions of one file
 * share one condition, whose parameters have a fixed order.
 */
import {
  CDateTime,
  type EntityId,
  type FullEntityIdContext,
  NotFound,
  type ResultAsync,
  type UserId,
} from '@/domain/kernel'
import type { SqlDriver, SqlHandle, SqlRow } from '../sqlite'
import type { DatabaseOptions } from '../stores/SqliteDatabase'
import { SqliteUserDatabase } from '../stores/SqliteUserDatabase'
import { CachedRemoteFileData, type FileData, LocalFileData, RemoteFileData } from './FileData'

interface FileDataStorageOptions extends DatabaseOptions {
  readChunkSize?: number
}

/**
 * The table name is put into the SQL text, where no parameter can stand, so it is limited to these
 * two literals. Values are bound.
 */
type Table = 'local_files_data' | 'remote_files_data'

/** Sorts before every id. */
const BEFORE_ALL_IDS = new Uint8Array([0])

/** The contents of files that the server doesn't have yet, and the addresses and cached contents of those it has. */
export class SqliteFileDataStorage extends SqliteUserDatabase {
  constructor(
    driver: SqlDriver,
    { dbName = 'file-data.sqlite', dbPath, readChunkSize = 100 }: FileDataStorageOptions = {},
  ) {
    super(driver, dbName, dbPath)
    this.readChunkSize = readChunkSize
  }

  /**
   * IF NOT EXISTS lets these run again on an existing database, but a column added here would not
   * reach a table that is already there. The two keys name their columns in different order; what
   * is unique is the same, and the upserts rely on it.
   */
  override getInitSql(): readonly string[] {
    return [
      `CREATE TABLE IF NOT EXISTS local_files_data (
        file_id BLOB, user_id BLOB, tenant_id BLOB, facility_id BLOB, mime_type TEXT, file_data BLOB,
        PRIMARY KEY (file_id, user_id)
      )`,
      `CREATE TABLE IF NOT EXISTS remote_files_data (
        file_id BLOB, user_id BLOB, tenant_id BLOB, facility_id BLOB, mime_type TEXT,
        url TEXT, url_expires_at TEXT, cached_contents BLOB, cached_at TEXT,
        PRIMARY KEY (user_id, file_id)
      )`,
    ]
  }

  findLocal(fileId: EntityId, context: FullEntityIdContext): ResultAsync<LocalFileData> {
    return this.find('local_files_data', fileId, context, row => this.rowToLocalFileData(row))
  }

  storeLocal(file: LocalFileData): ResultAsync<void> {
    return this.withDb(async (db, user) => {
      // A file stored again under the same user and id is overwritten, context included. The
      // context is spread last, so tenant and facility must end the column list.
      await db.execute(
        `INSERT INTO local_files_data (file_id, user_id, mime_type, file_data, tenant_id, facility_id)
        VALUES (?, ?, ?, ?, ?, ?)
        ON CONFLICT (user_id, file_id) DO UPDATE SET
          mime_type = excluded.mime_type, file_data = excluded.file_data,
          tenant_id = excluded.tenant_id, facility_id = excluded.facility_id`,
        [this.toBinary(file.id), user, file.mimeType, file.data, ...this.ctxToBinary(file)],
      )
    })
  }

  /**
   * Only the id and the context of the file are used, so the bytes held by the caller need not
   * match the stored ones.
   */
  deleteLocal(file: FileData): ResultAsync<void> {
    return this.deleteFrom('local_files_data', file)
  }

  /** Every local file of the user in that facility, in the order of the ids' bytes. */
  async *findAllLocal(context: FullEntityIdContext): AsyncGenerator<LocalFileData, void> {
    let cursor = BEFORE_ALL_IDS
    // Continues after the last id read and not at an offset, because the uploader deletes files
    // between chunks. With chunks of two over a, b, c, d, deleting a and b would make an offset of
    // 2 skip c and d; "greater than b" still finds them. The cursor is read anew at each call.
    const readChunk = (db: SqlHandle, user: Uint8Array) =>
      db.execute(
        `SELECT * FROM local_files_data WHERE user_id = ? AND tenant_id = ? AND facility_id = ? AND file_id > ?
        ORDER BY file_id LIMIT ?`,
        [user, ...this.ctxToBinary(context), cursor, this.readChunkSize],
      )
    const read = (row: SqlRow) => this.rowToLocalFileData(row)
    // The cursor takes the raw bytes of the last row, the form in which the query compares them.
    // If it did not move, the same chunk would come again.
    yield* this.readInChunks(readChunk, read, last => {
      cursor = last.file_id as typeof cursor
    })
  }

  findRemote(fileId: EntityId, context: FullEntityIdContext): ResultAsync<RemoteFileData> {
    return this.find('remote_files_data', fileId, context, row => this.rowToRemoteFileData(row))
  }

  /** A record without contents replaces the cached contents as well. */
  storeRemote(file: RemoteFileData): ResultAsync<void> {
    // For a plain record both cache columns are given undefined, and the upsert writes them too,
    // so old contents do not survive under a new address.
    const cached = file instanceof CachedRemoteFileData ? file : undefined
    return this.withDb(async (db, user) => {
      await db.execute(
        `INSERT INTO remote_files_data
          (file_id, user_id, mime_type, url, url_expires_at, cached_contents, cached_at, tenant_id, facility_id)
        VALUES (?, ?, ?, ?, ?, ?, ?, ?, ?)
        ON CONFLICT (user_id, file_id) DO UPDATE SET
          mime_type = excluded.mime_type, url = excluded.url, url_expires_at = excluded.url_expires_at,
          cached_contents = excluded.cached_contents, cached_at = excluded.cached_at,
          tenant_id = excluded.tenant_id, facility_id = excluded.facility_id`,
        [
          this.toBinary(file.id),
          user,
          file.mimeType,
          file.url.toString(),
          file.urlExpiresAt.toISO(),
          cached?.data,
          cached?.cachedAt.toISO(),
          ...this.ctxToBinary(file),
        ],
      )
    })
  }

  deleteRemote(file: FileData): ResultAsync<void> {
    return this.deleteFrom('remote_files_data', file)
  }

  /**
   * Removes the user's records of every tenant and facility, since only the user is in the
   * condition. Files not uploaded yet are lost with them.
   */
  eraseUserData(userId?: UserId): ResultAsync<void> {
    return this.withTx(async (tx, user) => {
      await tx.execute('DELETE FROM local_files_data WHERE user_id = ?', [user])
      await tx.execute('DELETE FROM remote_files_data WHERE user_id = ?', [user])
    }, userId)
  }

  rowToLocalFileData(row: SqlRow): LocalFileData {
    const { id, context, mimeType } = this.readCommon(row)
    return new LocalFileData(id, context, mimeType, row.file_data as Uint8Array)
  }

  rowToRemoteFileData(row: SqlRow): RemoteFileData {
    const { id, context, mimeType } = this.readCommon(row)
    const expiresAt = CDateTime.fromISO(String(row.url_expires_at))
    // The constructor throws on text that is no address; storeRemote writes the text of a URL
    // object, which can be read back.
    const remote = new RemoteFileData(id, context, mimeType, new URL(String(row.url)), expiresAt)
    // The contents alone decide whether the file counts as cached, and an empty array does. The
    // caching time is read only after this, as it has no value in a plain record.
    if (!(row.cached_contents instanceof Uint8Array)) return remote
    return CachedRemoteFileData.fromRemoteFileData(
      remote,
      row.cached_contents,
      CDateTime.fromISO(String(row.cached_at)),
    )
  }

  /**
   * Tenant before facility: the inserts and IS_FILE count on this order.
   */
  ctxToBinary({ tenantId, facilityId }: FullEntityIdContext): [tenant: Uint8Array, facility: Uint8Array] {
    return [this.toBinary(tenantId), this.toBinary(facilityId)]
  }

  private readCommon(row: SqlRow) {
    const context = { tenantId: this.fromBinary(row.tenant_id), facilityId: this.fromBinary(row.facility_id) }
    return { id: this.fromBinary(row.file_id), context, mimeType: String(row.mime_type) }
  }

  private find<T>(
    table: Table,
    fileId: EntityId,
    context: FullEntityIdContext,
    read: (row: SqlRow) => T,
  ): ResultAsync<T> {
    // The context is part of the condition, so a file stored under another facility is not found,
    // even with the right id. User and file id are the key, so there is at most one row.
    return this.withDb(async (db, user) => {
      const { rows } = await db.execute(`SELECT * FROM ${table} WHERE ${IS_FILE}`, [
        user,
        this.toBinary(fileId),
        ...this.ctxToBinary(context),
      ])
      if (rows[0]) return read(rows[0])
      throw new NotFound(`File not found: ${fileId}`)
    })
  }

  private deleteFrom(table: Table, file: FileData): ResultAsync<void> {
    return this.withDb(async (db, user) => {
      const { changes } = await db.execute(`DELETE FROM ${table} WHERE ${IS_FILE}`, [
        user,
        this.toBinary(file.id),
        ...this.ctxToBinary(file),
      ])
      // Deleting what is not there is an error and not a silent success, also when the file
      // belongs to another user or facility.
      if (changes === 0) throw new NotFound(`File not found: ${file.id}`)
    })
  }
}

/**
 * Both users of this condition bind user, file, tenant and facility in exactly this order; a
 * change here must be made in find and deleteFrom too.
 */
const IS_FILE = 'user_id = ? AND file_id = ? AND tenant_id = ? AND facility_id = ?'
