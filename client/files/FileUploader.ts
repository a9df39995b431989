import {
  asyncResult,
  type EntityId,
  entityManager,
  err,
  InvalidArgument,
  ok,
  type Result,
  type ResultAsync,
} from '@/domain/kernel'
import { E_FILE, type File } from '@/domain/registry'
import { getHttpStatus, isTransientHttpError } from '../http/HttpError'
import type { FileClient } from '../http/SdkHttpClient'
import type { SqliteEntityStorage } from '../stores'
import type { LocalFileData } from './FileData'
import { buildFileIdSpec } from './fileIdSpec'
import type { SqliteFileDataStorage } from './SqliteFileDataStorage'

interface UploadError {
  fileId: EntityId
  message: string
  status?: number
}

export interface UploadReport {
  /** The ids of the files that the server has now. */
  success: EntityId[]
  errors: UploadError[]
}

/** Brings the files that were made here to the server. Each keeps its bytes here until the server has them. */
export class FileUploader {
  constructor(
    private readonly http: FileClient,
    private readonly files: SqliteFileDataStorage,
    private readonly entities: SqliteEntityStorage,
  ) {}

  ensureFileFitsUploadLimit(fileId: EntityId, size: number): Result<void> {
    const limit = this.http.getUploadFilesSizeLimit()
    if (size <= limit) return ok()
    return err(new InvalidArgument(`File is too large: ${size} bytes, at most ${limit} can be uploaded`, { fileId }))
  }

  /** One file at a time: a handset has no memory for many. */
  uploadStoredLocalFiles(files: AsyncIterable<LocalFileData>): ResultAsync<UploadReport> {
    return asyncResult(async () => {
      const report: UploadReport = { success: [], errors: [] }
      for await (const file of files) {
        const uploaded = await this.upload(file)
        if (uploaded.isOk()) {
          report.success.push(file.id)
          continue
        }
        const { error } = uploaded
        const status = getHttpStatus(error)
        report.errors.push({ fileId: file.id, message: error.message, ...(status && { status }) })
        // Without a line the next one would only wait as long again, and nobody can write meanwhile.
        if (isTransientHttpError(error) && !status) break
      }
      return ok(report)
    })
  }

  private upload(data: LocalFileData): ResultAsync<void> {
    return this.loadFile(data)
      .andThen(buildFileIdSpec)
      .andThen(fileIdSpec => this.http.uploadFile(data.facilityId, fileIdSpec, data))
      .andThen(() => this.files.deleteLocal(data))
  }

  /** From the store itself: a synchronisation runs, and what it loaded through the entity manager would stay behind it. */
  private loadFile(data: LocalFileData): ResultAsync<File> {
    const fullId = { ...data.getFullEntityIdContext(), entityType: E_FILE, entityId: data.id }
    return this.entities
      .fetchOne(fullId)
      .andThen(props => entityManager().serializer.deserializeProps(fullId, props) as Result<File>)
  }
}
