/*
 * Defines what the file events check and change: validate, where present, can refuse an event, and
 * apply writes its payload to the file. Positions pass through pointAt, and a new MIME type
 * through ensureContentTypeStays. The owner is not touched here; File records its side separately.
 */
import {
  UserRoles as allowRoles,
  combine,
  ENTITY_CHANGED_EVENT,
  ENTITY_CREATED_EVENT,
  ENTITY_DELETED_EVENT,
  type EventTable,
  ensureThat,
  entityManager,
  eventOf,
  InvalidArgument,
  ok,
  PointGeometry,
  type Position,
  type Result,
} from '@/domain/kernel'
import { detectContentType } from './contentType'
import type { File } from './File'
import {
  FileAttachedSchema,
  FileMetadataUpdatedSchema,
  type FileRenamedPayload,
  type FileUploadPayload,
} from './payloads'
import { FILE_STORAGE_TYPE_LOCAL, FILE_STORAGE_TYPE_REMOTE } from './vocabulary'

const event = eventOf<File>()

export const fileEvents: EventTable<File> = {
  FileAttached: event({
    kind: ENTITY_CREATED_EVENT,
    allowRoles,
    schema: FileAttachedSchema,
    validate: (_file, { payload }) => entityManager().entityFactory.ensureIsKnownEntityType(payload.refEntityType),
    apply: (file, { payload, metadata }) => {
      file.storageType = payload.storageType ?? FILE_STORAGE_TYPE_LOCAL
      file.filename = payload.filename
      file.refEntityType = payload.refEntityType
      file.refEntityId = payload.refEntityId
      file.refEntityFileType = payload.refEntityFileType
      // Events from createAttached carry the content type already; the fallback serves those
      // recorded without it.
      file.contentType = payload.contentType ?? detectContentType(payload.mimeType)
      file.mimeType = payload.mimeType
      file.size = payload.size
      // The choice comes before the check: a given [500, 3.9] ends as no position even when the
      // context has a good one.
      file.geolocation = pointAt(payload.geolocation ?? metadata.geolocation)
      file.metadata = payload.metadata
      file.createdBy = metadata.initiatedBy
      file.description = payload.description ?? ''
    },
  }),
  FileMetadataUpdated: event({
    kind: ENTITY_CHANGED_EVENT,
    allowRoles,
    schema: FileMetadataUpdatedSchema,
    apply: (file, { payload }) => {
      file.metadata = payload.metadata ?? file.metadata
      // Here the fallback comes after the check, so a missing or senseless position keeps the old
      // one.
      file.geolocation = pointAt(payload.geolocation) ?? file.geolocation
    },
  }),
  FileUploaded: event<FileUploadPayload>({
    kind: ENTITY_CHANGED_EVENT,
    allowRoles,
    // A repeated upload is reported as a storage mismatch even if its MIME type does not fit
    // either.
    validate: (file, { payload }) =>
      combine(file.ensureStorageIs(FILE_STORAGE_TYPE_LOCAL), ensureContentTypeStays(file, payload.mimeType)),
    apply: (file, { payload }) => {
      file.storageType = FILE_STORAGE_TYPE_REMOTE
      file.size = payload.size ?? file.size
      file.mimeType = payload.mimeType ?? file.mimeType
    },
  }),
  FileRenamed: event<FileRenamedPayload>({
    kind: ENTITY_CHANGED_EVENT,
    allowRoles,
    apply: (file, { payload }) => {
      file.filename = payload.filename
    },
  }),
  FileDeleted: event({
    kind: ENTITY_DELETED_EVENT,
    allowRoles,
    apply: () => {},
  }),
}

/** A file can do without a position, so one that makes no sense counts as none. */
function pointAt(position?: Position): PointGeometry | undefined {
  return position && PointGeometry.fromCoords(position).unwrapOr(undefined)
}

function ensureContentTypeStays(file: File, mimeType?: string): Result<unknown> {
  if (mimeType === undefined) return ok()
  const message = `Incompatible mime type change: ${file.mimeType} -> ${mimeType}`
  // From image/jpeg to image/png passes, as both are images; image/gif counts as an attachment and
  // fails.
  return ensureThat(detectContentType(mimeType) === file.contentType, InvalidArgument, [message])
}
