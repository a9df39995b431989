import { InvalidArgument } from '../errors'
import { err, ok, type Result } from '../result'
import type { EntityClass } from './EntityClass'

/** The entity classes by their type names. */
export class EntityClassRegistry {
  private readonly classes = new Map<string, EntityClass>()

  /** From here on the class knows its type name, and can be made. */
  register(entityType: string, entityClass: EntityClass): void {
    entityClass._entityType = entityType
    this.classes.set(entityType, entityClass)
  }

  has(entityType: string): boolean {
    return this.classes.has(entityType)
  }

  get(entityType: string): Result<EntityClass> {
    const entityClass = this.classes.get(entityType)
    return entityClass ? ok(entityClass) : err(new InvalidArgument(`Unknown entity type: '${entityType}'`))
  }

  getRegisteredNames(): string[] {
    return [...this.classes.keys()]
  }

  reset(): void {
    this.classes.clear()
  }
}
