import { EntityId, FullEntityId } from '@/domain/kernel'

export const E_FILE = 'File'
export type FileId = EntityId
export const FileId = EntityId()
export const FullFileId = FullEntityId(E_FILE)

export const FILE_CONTENT_TYPE_IMAGE = 'image'
export const FILE_CONTENT_TYPE_VIDEO = 'video'
/** Everything else, pictures in formats that we cannot show among them. */
export const FILE_CONTENT_TYPE_ATTACHMENT = 'attachment'
export const FileContentTypes = [
  FILE_CONTENT_TYPE_IMAGE,
  FILE_CONTENT_TYPE_VIDEO,
  FILE_CONTENT_TYPE_ATTACHMENT,
] as const
export type FileContentType = (typeof FileContentTypes)[number]

/** The data is on the handset and waits for its upload. */
export const FILE_STORAGE_TYPE_LOCAL = 'local'
export const FILE_STORAGE_TYPE_REMOTE = 'remote'
export const FileStorageTypes = [FILE_STORAGE_TYPE_LOCAL, FILE_STORAGE_TYPE_REMOTE] as const
export type FileStorageType = (typeof FileStorageTypes)[number]
