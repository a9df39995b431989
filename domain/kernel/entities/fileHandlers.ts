import type { ResultAsync } from '../result'
import type { EntityId } from '../values/entityId'
import type { UserRole } from '../values/userRoles'
import type { Entity } from './Entity'
import type { EventContext } from './EventContext'

interface ResizeArgs {
  width?: number
  height?: number
  crop?: boolean
  optimize?: boolean
}

/** How an entity class holds its files of one type. */
export interface FileHandler<E extends Entity = Entity> {
  /** The accepted content types; any without a list. */
  accept?: readonly string[]
  hasMany?: boolean
  /** Who may read such files; every real role without a list. */
  readableBy?: readonly UserRole[]
  /** How pictures are resized, by content type. */
  resize?: Readonly<Record<string, ResizeArgs>>
  /** The id of the file held now, or the ids of a type that has many. */
  get(entity: E): EntityId | readonly EntityId[] | undefined
  attach(entity: E, fileId: EntityId, context?: EventContext): ResultAsync<unknown>
  detach(entity: E, fileId: EntityId, context?: EventContext): ResultAsync<unknown>
}

/** The file handlers of a class by file type. */
export type FileHandlerTable<E extends Entity = Entity> = Readonly<Record<string, FileHandler<E>>>
