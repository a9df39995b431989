import type { Entity, EntityId, FullEntityId } from '@/domain/kernel'

/** The one live instance of every entity that was loaded or changed. */
export class IdentityMap {
  private readonly entitiesOfTypes = new Map<string, Map<EntityId, Entity>>()

  /** An older instance never takes the place of a newer one. */
  register(entity: Entity): void {
    const held = this.find(entity.getFullId())
    if (held && held.entityVersion > entity.entityVersion) return
    const entities = this.entitiesOfTypes.get(entity._entityType) ?? new Map<EntityId, Entity>()
    this.entitiesOfTypes.set(entity._entityType, entities.set(entity.id, entity))
  }

  /** An instance of another tenant or facility counts as not held. */
  find(fullId: FullEntityId): Entity | undefined {
    const entity = this.entitiesOfTypes.get(fullId.entityType)?.get(fullId.entityId)
    return entity?.matchesContext(fullId) ? entity : undefined
  }

  unregister({ _entityType, id }: Entity): void {
    this.entitiesOfTypes.get(_entityType)?.delete(id)
  }

  forget(fullId: FullEntityId): void {
    const entity = this.find(fullId)
    if (entity) this.unregister(entity)
  }

  filter(matches: (entity: Entity) => boolean): Entity[] {
    const matching: Entity[] = []
    for (const entities of this.entitiesOfTypes.values()) {
      for (const entity of entities.values()) if (matches(entity)) matching.push(entity)
    }
    return matching
  }
}
