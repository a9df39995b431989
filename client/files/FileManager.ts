/*
 * Joins the local file storage, the HTTP client and the uploader into the operations on file
 * contents. A new file goes from its contents through the size check into the storage, and only
 * then is its event recorded; its upload comes later, through the uploader. A remote file is
 * looked for in the storage first, and what has to be fetched from the server is stored before it
 * is returned. Failures travel as results, and NotFound is the one that leads on to the server.
 */
import {
  asyncResult,
  CDateTime,
  combine,
  dateTimeFromISO,
  type Entity,
  type EntityId,
  type EventContext,
  err,
  errAsync,
  type FullEntityIdContext,
  fromThrowable,
  InvalidArgument,
  NotFound,
  ok,
  okAsync,
  type Result,
  ResultAsync,
  RuntimeError,
} from '@/domain/kernel'
import { FILE_STORAGE_TYPE_LOCAL, FILE_STORAGE_TYPE_REMOTE, File, type FileAttachedPayload } from '@/domain/registry'
import type { FileClient } from '../http/SdkHttpClient'
import type { SqliteEntityStorage } from '../stores'
import { DataUrl, type FileContents } from './DataUrl'
import { CachedRemoteFileData, LocalFileData, RemoteFileData } from './FileData'
import { FileUploader, type UploadReport } from './FileUploader'
import { buildFileIdSpec } from './fileIdSpec'
import type { SqliteFileDataStorage } from './SqliteFileDataStorage'

/**
 * These three have values worked out from the contents, so callers may leave them out.
 */
type OwnProps = 'mimeType' | 'size' | 'storageType'
type FileProps = Omit<FileAttachedPayload, 'refEntityType' | 'refEntityId' | OwnProps> & Partial<FileAttachedPayload>

interface LocalFileArgs extends FileProps {
  fileId: EntityId
  /** The owner. */
  refEntity: Entity
}

interface Options {
  isOnline?: boolean
}

/** The contents of the files that entities have: those made here, and those on the server. */
export class FileManager {
  private readonly uploader: FileUploader

  constructor(
    private readonly files: SqliteFileDataStorage,
    private readonly http: FileClient,
    entities: SqliteEntityStorage,
  ) {
    this.uploader = new FileUploader(http, files, entities)
  }

  /** Attaches a new file to its owner. A later synchronisation uploads it. */
  createLocalFile(
    contents: string | FileContents,
    { fileId, refEntity, ...props }: LocalFileArgs,
    context?: EventContext,
  ): ResultAsync<File> {
    return asyncResult(async () => {
      const read = fileContents(contents)
      if (read.isErr()) return err(read.error)
      const { data, mimeType } = read.value
      // Checked before anything is stored, so a file that could not be uploaded leaves no trace.
      const fits = this.uploader.ensureFileFitsUploadLimit(fileId, data.byteLength)
      if (fits.isErr()) return err(fits.error)

      // The bytes first: a file whose event is recorded must not be without them.
      const local = new LocalFileData(fileId, refEntity.getFullEntityIdContext(), mimeType, data)
      const stored = await this.storeLocalFile(local)
      if (stored.isErr()) return err(stored.error)
      // The caller's props come last and win over the derived values in the recorded payload. The
      // stored bytes keep the MIME type of the contents.
      const payload = { storageType: FILE_STORAGE_TYPE_LOCAL, mimeType, size: data.byteLength, ...props } as const
      const created = await File.createAttached(fileId, refEntity, payload, context)
      // Without an event no entity would refer to these bytes, so they are removed again. The
      // caller gets the error of the creation.
      if (created.isErr()) await this.files.deleteLocal(local)
      return created.map(([file]) => file)
    })
  }

  storeLocalFile(file: LocalFileData): ResultAsync<void> {
    return this.files.storeLocal(file)
  }

  /** What is stored here of the file's contents, or `NotFound`. */
  findStoredFile(file: File): ResultAsync<LocalFileData | RemoteFileData> {
    const context = file.getFullEntityIdContext()
    // The entity's storage type picks the table, so bytes still in the local table are not found
    // here once the entity says remote.
    if (file.storageType === FILE_STORAGE_TYPE_LOCAL) return this.files.findLocal(file.id, context)
    if (file.storageType === FILE_STORAGE_TYPE_REMOTE) return this.files.findRemote(file.id, context)
    return errAsync(new RuntimeError(`Unsupported storage type: ${file.storageType}`))
  }

  /** By file id, without those of which nothing is stored. */
  findStoredFiles(files: readonly File[]): ResultAsync<Map<EntityId, LocalFileData | RemoteFileData>> {
    // Only NotFound becomes undefined and is dropped below; another error fails the whole lookup.
    // For three files of which one has nothing stored, the map has two entries.
    const found = files.map(file =>
      this.findStoredFile(file).orElse(error => (error instanceof NotFound ? ok(undefined) : err(error))),
    )
    return ResultAsync.combine(found).map(
      stored => new Map(stored.flatMap(data => (data ? [[data.id, data] as const] : []))),
    )
  }

  uploadStoredLocalFiles(context: FullEntityIdContext): ResultAsync<UploadReport> {
    // The generator is handed over unread, so rows are loaded while the uploads proceed and not
    // all beforehand.
    return asyncResult(async () => this.uploader.uploadStoredLocalFiles(this.files.findAllLocal(context)))
  }

  /** An address or contents that serve now. Online, an address that ran out is replaced. */
  getRemoteFile(file: File, { isOnline = true }: Options = {}): ResultAsync<RemoteFileData> {
    // An expired address also arrives here as NotFound, so one branch serves both the missing and
    // the outdated record. Offline the error is passed on, and so is a failure of the storage
    // itself.
    return this.getStoredRemoteFile(file, { isOnline }).orElse(error => {
      if (!isOnline || !(error instanceof NotFound)) return errAsync(error)
      // The new record has no bytes and replaces the old one whole, so contents cached under an
      // expired address go with it. getAndCacheRemoteFile then downloads them again.
      return this.queryRemoteFile(file).andThrough(remote => this.files.storeRemote(remote))
    })
  }

  /** The contents, kept here from now on. */
  getAndCacheRemoteFile(file: File): ResultAsync<CachedRemoteFileData> {
    return this.getRemoteFile(file).andThen(remote =>
      remote instanceof CachedRemoteFileData ? okAsync(remote) : this.cacheRemoteFile(remote),
    )
  }

  queryRemoteFile(file: File): ResultAsync<RemoteFileData> {
    // Stores nothing; that is left to the caller. A malformed address or expiry date fails the
    // query before a record is built.
    return buildFileIdSpec(file)
      .asyncAndThen(fileIdSpec => this.http.getFileUrl(file.facilityId, fileIdSpec))
      .andThen(({ url, expiresAfter }) => combine(this.url(url), dateTimeFromISO(expiresAfter)))
      .map(([url, expiresAt]) => {
        return new RemoteFileData(file.id, file.getFullEntityIdContext(), file.mimeType, url, expiresAt)
      })
  }

  getStoredRemoteFile(file: File, { isOnline = false }: Options = {}): ResultAsync<RemoteFileData> {
    return this.files.findRemote(file.id, file.getFullEntityIdContext()).andThen(remote => {
      // Online the address must be valid, even for a cached file. Offline the expiry does not
      // matter, but the bytes must be here: a cached file with an address that ran out is refused
      // online and served offline.
      if (isOnline) return remote.isUrlExpired(this.now()) ? err(new NotFound('URL expired')) : ok(remote)
      if (remote instanceof CachedRemoteFileData) return ok(remote)
      return err(new NotFound('Not found in local cache; offline'))
    })
  }

  /**
   * Uses the address without looking at its expiry, so it should be a fresh one, as getRemoteFile
   * gives.
   */
  cacheRemoteFile(remote: RemoteFileData): ResultAsync<CachedRemoteFileData> {
    return this.http
      .getFileContents(remote.url)
      .map(data => CachedRemoteFileData.fromRemoteFileData(remote, data, this.now()))
      .andThrough(cached => this.files.storeRemote(cached))
  }

  /**
   * The one clock for expiry and caching time, which the test replaces to move time forward.
   */
  now(): CDateTime {
    return CDateTime.now()
  }

  url(text: string): Result<URL> {
    return parseUrl(text).mapErr(cause => new InvalidArgument(`Invalid URL: ${text}`, { cause }))
  }
}

/**
 * The URL constructor throws on text that is not an absolute address; here that becomes an error
 * result.
 */
const parseUrl = fromThrowable((text: string) => new URL(text))

/** Contents are given as a data URL or as they are. */
export function fileContents(contents: string | FileContents): Result<FileContents> {
  return typeof contents === 'string' ? DataUrl.parse(contents) : ok(contents)
}
