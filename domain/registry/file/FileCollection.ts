/*
 * Loads the files behind the ids that an owner keeps for one file type. The owner's full id
 * travels with the collection and is handed to each load.
 */
import { type Entity, EntityReadonlyCollection, type FullEntityId, type ResultAsync } from '@/domain/kernel'
import type { File } from './File'
import { E_FILE, type FileId } from './vocabulary'

/** The files of one owner. */
export class FileCollection extends EntityReadonlyCollection<File> {
  ownerFullId!: FullEntityId

  constructor(ownerFullId: FullEntityId) {
    super(E_FILE)
    this.ownerFullId = ownerFullId
  }

  /**
   * A copy takes over the owner's id, which its own loadByIds needs.
   */
  override _init(source?: this): void {
    super._init(source)
    if (source) this.ownerFullId = source.ownerFullId
  }

  static of(owner: Entity, fileType: string): ResultAsync<FileCollection> {
    return owner
      .getFileIdsOfType(fileType)
      .asyncAndThen(fileIds => new FileCollection(owner.getFullId()).loadByIds(fileIds))
  }

  loadByIds(ids: readonly FileId[]): ResultAsync<this> {
    return this.load(ids, this.ownerFullId)
  }
}
