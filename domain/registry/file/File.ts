/*
 * Models the record of a file and keeps it in step with its owner, which holds the file's id under
 * a file type. Attaching and deleting record on both entities together, so a refusal by one leaves
 * the other as it was. Changes are recorded as events, and the matching entry in fileEvents checks
 * them and sets the fields. The ensure methods return a Result instead of throwing, so they can be
 * combined with other checks.
 */
import {
  Entity,
  type EntityEvent,
  type EntityId,
  type EventContext,
  ensureThat,
  entityManager,
  type FileHandler,
  type FullEntityId,
  fullEntityContextOverrides,
  inDryRunOf,
  okAsync,
  type PointGeometry,
  type Result,
  type ResultAsync,
  RuntimeError,
  recordTogether,
  type UserId,
} from '@/domain/kernel'
import { detectContentType } from './contentType'
import { fileEvents } from './events'
import {
  type FileAttachedPayload,
  type FileMetadataUpdatedPayload,
  type FileRenamedPayload,
  FileRenamedSchema,
  type FileUploadPayload,
  FileUploadSchema,
} from './payloads'
import { FILE_STORAGE_TYPE_REMOTE, type FileContentType, type FileId, type FileStorageType } from './vocabulary'

/** A file that belongs to another entity, its owner. The bytes themselves are kept elsewhere. */
export class File extends Entity {
  // A file that is loaded or created always has these.
  storageType!: FileStorageType
  refEntityType!: string
  refEntityId!: EntityId
  /**
   * Picks the owner's file handler, such as 'PlotPhoto', and so decides which contents are
   * accepted and whether one file fits or many.
   */
  refEntityFileType!: string
  /**
   * Settled when the file is attached. An upload may change mimeType, but only to one of the same
   * content type.
   */
  contentType!: FileContentType
  mimeType!: string
  /** In bytes. */
  size!: number
  createdBy!: UserId

  filename?: string = undefined
  geolocation?: PointGeometry = undefined
  /**
   * An update replaces the whole record; keys are not merged.
   */
  metadata?: Record<string, unknown> = undefined
  description = ''

  override get _events() {
    return fileEvents
  }

  /** Makes a file that both sides know of. */
  static createAttached(
    id: FileId,
    owner: Entity,
    payload: Omit<FileAttachedPayload, 'refEntityType' | 'refEntityId'>,
    context?: EventContext,
  ): ResultAsync<[File, EntityEvent]> {
    const fileType = payload.refEntityFileType
    // Worked out before recording because the owner needs it too: it may refuse a file for its
    // content type.
    const contentType = payload.contentType ?? detectContentType(payload.mimeType)
    // The owner's type and id come after the spread, so they win over those in the payload, which
    // createAttachedByEntityId passes on in full.
    const attached = { ...payload, contentType, refEntityType: owner._entityType, refEntityId: owner.id }

    // If the owner refuses the file, for instance because its one place is taken, the creation of
    // the file is dropped as well.
    return recordTogether(on => {
      const Files = on(this)
      // The owner must fit the context that the new file gets, since getOwnerFullId later looks
      // for it there. With andThrough, attachFile decides only on success or failure, and the file
      // with its event stays the result.
      return Files.getEntityFactory()
        .getFullEntityIdContext(context)
        .andThen(fullIdContext => owner.ensureMatchesContext(fullIdContext))
        .asyncAndThen(() => Files.createWith<File, FileAttachedPayload>(id, 'FileAttached', attached, context))
        .andThrough(() => on(owner).attachFile(id, fileType, contentType, context))
    })
  }

  static createAttachedByEntityId(
    id: FileId,
    payload: FileAttachedPayload,
    context?: EventContext,
  ): ResultAsync<[File, EntityEvent]> {
    return entityManager()
      .findOne(payload.refEntityType, payload.refEntityId, fullEntityContextOverrides(context))
      .andThen(owner => this.createAttached(id, owner, payload, context))
  }

  /**
   * Works once per file, as it needs local storage and switches it to remote. Size and MIME type
   * stay unless given.
   */
  markUploaded(payload: FileUploadPayload = {}, context?: EventContext) {
    return this.recordThat('FileUploaded', payload, context)
  }

  updateMetadata(payload: FileMetadataUpdatedPayload, context?: EventContext) {
    return this.recordThat('FileMetadataUpdated', payload, context)
  }

  /**
   * Leaving out the filename removes the present one.
   */
  rename(payload: FileRenamedPayload, context?: EventContext) {
    return this.recordThat('FileRenamed', payload, context)
  }

  /** Takes the file from its owner, too. */
  delete(context?: EventContext) {
    return recordTogether(on => {
      // The owner lets go first; if it refuses, the file is not marked as deleted.
      const file = on(this)
      return file
        .getOwnerEntity()
        .andThen(owner => owner.detachFile(this.id, this.refEntityFileType, context))
        .andThen(() => file.markDeleted(context))
    })
  }

  /**
   * This is the file's half of a deletion. Called alone, it leaves the id with the owner.
   */
  markDeleted(context?: EventContext) {
    return this.recordThat('FileDeleted', {}, context)
  }

  /**
   * FileAttached leads to the variant that finds the owner itself, and FileDeleted to delete, not
   * markDeleted, so that both sides change.
   */
  static {
    File.Command('FileAttached', 'createAttachedByEntityId')
    File.Command('FileUploaded', 'markUploaded', [FileUploadSchema])
    File.Command('FileMetadataUpdated', 'updateMetadata')
    File.Command('FileRenamed', 'rename', [FileRenamedSchema])
    File.Command('FileDeleted', 'delete')
  }

  /** The owner's only file of a type, if it has one. */
  static of(owner: Entity, fileType: string): ResultAsync<File | undefined> {
    // An empty place gives undefined, not an error. A type that holds many files fails.
    return owner
      .getFileIdOfType(fileType)
      .asyncAndThen(id => (id ? File.loadById(id, owner.getFullEntityIdContext()) : okAsync(undefined)))
  }

  /**
   * Borrows the file's own context, which works because createAttached has matched the owner
   * against it.
   */
  getOwnerFullId(): FullEntityId {
    return { ...this.getFullEntityIdContext(), entityType: this.refEntityType, entityId: this.refEntityId }
  }

  getOwnerEntity(): ResultAsync<Entity> {
    // The owner found here is put into the same mode as the file, so that deleting in a dry run
    // leaves the real owner alone.
    return entityManager()
      .findOneByFullId(this.getOwnerFullId())
      .map(owner => inDryRunOf(this, owner))
  }

  isUploaded(): boolean {
    return this.storageType === FILE_STORAGE_TYPE_REMOTE
  }

  ensureStorageIs(expected: FileStorageType): Result<true> {
    const message = `File storage type mismatch: expected '${expected}', actual: '${this.storageType}'`
    return ensureThat(this.storageType === expected, RuntimeError, [message])
  }

  ensureIsUploaded(): Result<true> {
    return ensureThat(this.isUploaded(), RuntimeError, ['File is not uploaded'])
  }

  ensureIsNotUploaded(): Result<true> {
    return ensureThat(!this.isUploaded(), RuntimeError, ['File is already uploaded'])
  }

  ensureOwnerMatches(entityType: string, entityId: EntityId, fileType: string): Result<true> {
    const matches =
      this.refEntityType === entityType && this.refEntityId === entityId && this.refEntityFileType === fileType
    return ensureThat(matches, RuntimeError, ['Owner mismatch'])
  }

  ensureCreatedBy(userId: UserId): Result<true> {
    return ensureThat(this.createdBy === userId, RuntimeError, ['User mismatch'])
  }

  ensureContentTypeIs(contentType: FileContentType): Result<true> {
    return ensureThat(this.contentType === contentType, RuntimeError, ['Content Type mismatch'])
  }

  /** How the owner's class wants pictures of this type resized, if at all. */
  getResizeArgs(): Result<FileHandler['resize']> {
    // The class is asked, not an instance, so the owner need not be loaded.
    return entityManager()
      .entityClassRegistry.get(this.refEntityType)
      .andThen(ownerClass => ownerClass.getFileResizeArgs(this.refEntityFileType))
  }
}
