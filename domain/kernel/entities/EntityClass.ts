import type { Result } from '../result'
import type { FullEntityId } from '../values/fullEntityId'
import type { EntityCommandTable } from './commandTable'
import type { Entity } from './Entity'
import type { EntityFactory } from './EntityFactory'
import type { FileHandler } from './fileHandlers'

/** A class of entities, as the framework handles it. */
export interface EntityClass<E extends Entity = Entity> {
  new (fullId?: FullEntityId): E
  readonly prototype: E
  readonly name: string
  /** Set by the registration. */
  _entityType?: string
  ENTITY_COMMANDS?: EntityCommandTable
  getCommands(): EntityCommandTable
  getEntityFactory(): EntityFactory
  getFileResizeArgs(fileType: string): Result<FileHandler['resize']>
}

/** Entities that load each other name the other by its type, so that their modules don't import each other. */
export type EntityClassOrType<E extends Entity = Entity> = EntityClass<E> | string
