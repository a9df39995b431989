/*
 * Gathers the server's endpoints behind one object, so that callers need not know paths or
 * sessions. Calls for a facility go through the controller functions, with `facilityId` taken out
 * of the request because it belongs in the path and not in the body. Downloads go straight to
 * `send`, without the session.
 */
import type { FacilityId, ResultAsync } from '@/domain/kernel'
import type { LocalFileData } from '../files/FileData'
import { filesControllerGetUrl, filesControllerUpload } from './api/files'
import { lockControllerAcquire, lockControllerRelease } from './api/locks'
import { syncControllerSync } from './api/sync'
import { readBytes } from './readBytes'
import type { FileAddress, LockAnswer, LockReleaseRequest, LockRequest, SyncAnswer, SyncRequest } from './records'
import { send } from './send'

/**
 * A request as callers give it; the implementations below split it again into facility and body.
 */
type AtFacility<Request> = Request & { facilityId: FacilityId }

export interface FileClient {
  /** In bytes. */
  getUploadFilesSizeLimit(): number
  uploadFile(facilityId: FacilityId, fileIdSpec: string, file: LocalFileData): ResultAsync<void>
  getFileUrl(facilityId: FacilityId, fileIdSpec: string): ResultAsync<FileAddress>
  getFileContents(url: URL): ResultAsync<Uint8Array>
}

export interface LockClient {
  acquireLocks(request: AtFacility<LockRequest>): ResultAsync<LockAnswer>
  releaseLocks(request: AtFacility<LockReleaseRequest>): ResultAsync<LockAnswer>
}

/** What the client asks of the server. */
export interface SdkHttpClient {
  /**
   * `silenceMs` bounds how long the server may be silent, not how long the whole exchange may
   * take.
   */
  syncFn(
    request: AtFacility<SyncRequest>,
    limits?: { silenceMs?: number; signal?: AbortSignal },
  ): ResultAsync<SyncAnswer>
  fileClient: FileClient
  lockClient: LockClient
}

/**
 * 10,485,760 bytes. Callers learn it from `getUploadFilesSizeLimit`; `uploadFile` does not compare
 * the data with it.
 */
const MAX_UPLOAD_BYTES = 10 * 1024 * 1024
const DOWNLOAD_TIMEOUT_MS = 30_000

export const sdkHttpClient: SdkHttpClient = {
  syncFn: ({ facilityId, ...request }, { silenceMs, signal } = {}) =>
    syncControllerSync(facilityId, request, signal, silenceMs),
  fileClient: {
    getUploadFilesSizeLimit: () => MAX_UPLOAD_BYTES,
    uploadFile: (facilityId, fileIdSpec, { id, mimeType, data }) =>
      filesControllerUpload(facilityId, fileIdSpec, { name: id, type: mimeType, data }),
    getFileUrl: (facilityId, fileIdSpec) => filesControllerGetUrl(facilityId, fileIdSpec),
    getFileContents,
  },
  lockClient: {
    acquireLocks: ({ facilityId, ...request }) => lockControllerAcquire(facilityId, request),
    releaseLocks: ({ facilityId, ...request }) => lockControllerRelease(facilityId, request),
  },
}

/** From wherever the server said: another host must not get the session. */
function getFileContents(url: URL): ResultAsync<Uint8Array> {
  // The whole URL is fetched, but `path` leaves out the query: that may hold a signature, and the
  // path is what names a request in errors and logs.
  const request = { method: 'GET', path: url.pathname, timeoutMs: DOWNLOAD_TIMEOUT_MS } as const
  return send(url.toString(), request, readBytes).map(({ data }) => data)
}
