import type { Entity } from '@/domain/kernel'

/** Knows which instances differ from their stored state, without keeping any of them alive. */
export class UnitOfWork {
  private readonly storedVersions = new WeakMap<Entity, number>()

  /** The version that was read from the store or written to it. */
  recordVersion(entity: Entity, version: number): void {
    this.storedVersions.set(entity, version)
  }

  isPending(entity: Entity): boolean {
    return this.storedVersions.get(entity) !== entity.entityVersion
  }
}
