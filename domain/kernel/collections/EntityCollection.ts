import type { Entity } from '../entities/Entity'
import type { Result } from '../result'
import { EntityReadonlyCollection } from './EntityReadonlyCollection'

export class EntityCollection<E extends Entity> extends EntityReadonlyCollection<E> {
  readonly(): EntityReadonlyCollection<E> {
    return this
  }

  /** Refuses an entity that does not belong here; one already held is replaced. */
  add(entity: E): Result<void> {
    return this.ensureMatchesContext(entity).map(() => this.setEntityUnsafe(entity))
  }
}
