/*
 * Describes a file's contents in three states: bytes made on the handset, an address on the
 * server, or that address together with downloaded bytes. The constants and the unions derived
 * from them tell the states apart as plain values, while the storage and the manager tell cached
 * from uncached with instanceof. A remote file becomes a cached one through fromRemoteFileData and
 * goes back through getRemoteFileData; both build a new object and leave the old one as it was.
 */
import { CDateTime, type EntityId, type FacilityId, type FullEntityIdContext, type TenantId } from '@/domain/kernel'
import { DataUrl } from './DataUrl'

export const FILE_DATA_TYPE_LOCAL = 'local'
export const FILE_DATA_TYPE_REMOTE = 'remote'
export const FileDataTypes = [FILE_DATA_TYPE_LOCAL, FILE_DATA_TYPE_REMOTE] as const
type FileDataType = (typeof FileDataTypes)[number]

export const FILE_DATA_TYPE_REMOTE_SUBTYPE_URL = 'url'
export const FILE_DATA_TYPE_REMOTE_SUBTYPE_CACHED = 'cached'
export const FileDataTypeRemoteSubtypes = [
  FILE_DATA_TYPE_REMOTE_SUBTYPE_URL,
  FILE_DATA_TYPE_REMOTE_SUBTYPE_CACHED,
] as const
type FileDataTypeRemoteSubtype = (typeof FileDataTypeRemoteSubtypes)[number]

/** What the handset holds of the contents of a file. */
export abstract class FileData {
  readonly tenantId: TenantId
  readonly facilityId: FacilityId

  constructor(
    readonly type: FileDataType,
    readonly id: EntityId,
    readonly mimeType: string,
    { tenantId, facilityId }: FullEntityIdContext,
  ) {
    this.tenantId = tenantId
    this.facilityId = facilityId
  }

  getFullEntityIdContext(): FullEntityIdContext {
    return { tenantId: this.tenantId, facilityId: this.facilityId }
  }

  /** What an image can show. */
  abstract getFileUrl(): string
}

/** A file made here that the server doesn't have yet. */
export class LocalFileData extends FileData {
  constructor(
    id: EntityId,
    context: FullEntityIdContext,
    mimeType: string,
    readonly data: Uint8Array,
  ) {
    super(FILE_DATA_TYPE_LOCAL, id, mimeType, context)
  }

  getSize(): number {
    return this.data.byteLength
  }

  override getFileUrl(): string {
    // The object itself serves as FileContents, since it has data and mimeType: the bytes 1, 2 of
    // an image/png give "data:image/png;base64,AQI=".
    return DataUrl.build(this)
  }
}

/** A file on the server, with the address that the server gave for a while. */
export class RemoteFileData extends FileData {
  /**
   * Typed as the union and not as the literal, so that the cached subclass can override it. Its
   * initialiser runs after this one, and its value stays.
   */
  readonly subtype: FileDataTypeRemoteSubtype = FILE_DATA_TYPE_REMOTE_SUBTYPE_URL

  constructor(
    id: EntityId,
    context: FullEntityIdContext,
    mimeType: string,
    readonly url: URL,
    readonly urlExpiresAt: CDateTime,
  ) {
    super(FILE_DATA_TYPE_REMOTE, id, mimeType, context)
  }

  /**
   * The last millisecond still counts as valid: an address that expires at 1000 is good at 1000
   * and expired at 1001.
   */
  isUrlExpired(now: CDateTime): boolean {
    return this.urlExpiresAt.toMillis() < now.toMillis()
  }

  override getFileUrl(): string {
    return this.url.toString()
  }
}

/** A file on the server whose bytes were downloaded, so that it can be shown offline. */
export class CachedRemoteFileData extends RemoteFileData {
  override readonly subtype: FileDataTypeRemoteSubtype = FILE_DATA_TYPE_REMOTE_SUBTYPE_CACHED

  constructor(
    id: EntityId,
    context: FullEntityIdContext,
    mimeType: string,
    url: URL,
    urlExpiresAt: CDateTime,
    readonly data: Uint8Array,
    readonly cachedAt: CDateTime = CDateTime.now(),
  ) {
    super(id, context, mimeType, url, urlExpiresAt)
  }

  /**
   * Without cachedAt, undefined reaches the constructor, whose default then takes the present
   * time.
   */
  static fromRemoteFileData(remote: RemoteFileData, data: Uint8Array, cachedAt?: CDateTime): CachedRemoteFileData {
    const { id, mimeType, url, urlExpiresAt } = remote
    return new CachedRemoteFileData(id, remote.getFullEntityIdContext(), mimeType, url, urlExpiresAt, data, cachedAt)
  }

  getRemoteFileData(): RemoteFileData {
    return new RemoteFileData(this.id, this.getFullEntityIdContext(), this.mimeType, this.url, this.urlExpiresAt)
  }

  /**
   * Shows the stored bytes, so it works without a network and after the address has expired.
   */
  override getFileUrl(): string {
    return DataUrl.build(this)
  }
}
