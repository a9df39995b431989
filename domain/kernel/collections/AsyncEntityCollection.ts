import type { Entity } from '../entities/Entity'
import { okAsync, type ResultAsync } from '../result'
import { EntityCollection } from './EntityCollection'
import { EntityReadonlyCollection } from './EntityReadonlyCollection'

interface CollectionHooks<E extends Entity> {
  /** Runs while the entities are not held yet; its failure keeps them out. */
  onBeforeAdd?(entities: E[]): ResultAsync<unknown>
  onAfterRemove?(entities: E[]): ResultAsync<unknown>
  onFinalize?(): ResultAsync<unknown>
}

/** A collection whose changes wait for something outside, such as the server's locks on scanned barrels. */
export class AsyncEntityCollection<E extends Entity> extends EntityReadonlyCollection<E> {
  // Not taken over by derived collections: what happens to a filtered or pretended copy concerns nobody outside.
  private hooks?: CollectionHooks<E>

  setHooks(hooks: CollectionHooks<E>): void {
    this.hooks = hooks
  }

  /** The members of this moment. */
  readonly(): EntityReadonlyCollection<E> {
    return new EntityCollection(this.entityType, this.exportArray())
  }

  add(entity: E): ResultAsync<void> {
    return this.ensureMatchesContext(entity)
      .asyncAndThen(() => this.hooks?.onBeforeAdd?.([entity]) ?? okAsync())
      .map(() => this.setEntityUnsafe(entity))
  }

  remove(entity: E): ResultAsync<void> {
    if (!this.has(entity)) return okAsync()
    this.unsetUnsafe(entity)
    return (this.hooks?.onAfterRemove?.([entity]) ?? okAsync()).map(() => undefined)
  }

  /** Ends the use of the collection: whatever its hooks hold for its members is released. */
  finalize(): ResultAsync<void> {
    return (this.hooks?.onFinalize?.() ?? okAsync()).map(() => undefined)
  }
}
