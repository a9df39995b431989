import { type EntityHeader, entityManager, errAsync, type ResultAsync, RuntimeError } from '@/domain/kernel'
import type { EntityStorageAdapter } from '../storage'
import type { SqliteEntityStorage } from '../stores'

interface EntityStores {
  entities: SqliteEntityStorage
  adapter: EntityStorageAdapter
}

/** Lets an entity text replace what is stored of the entity. An entity that has ended is removed. */
export function storeEntityText({ entities, adapter }: EntityStores, text: string): ResultAsync<EntityHeader> {
  const parts = entityManager().serializer.deserializeHeader(text)
  if (parts.isErr()) return errAsync(parts.error)
  const [header, serializedProps] = parts.value
  const { entityType, entityId, tenantId, facilityId } = header
  const fullEntityId = { entityType, entityId, tenantId, facilityId }

  if (header.archivedAt || header.deletedAt) {
    return entities.delete(fullEntityId).map(() => {
      adapter.forget(fullEntityId)
      return header
    })
  }
  if (!serializedProps) {
    const message = `Got empty props for an entity that is not archived or deleted: ${entityType} ${entityId}`
    return errAsync(new RuntimeError(message, { fullEntityId }))
  }
  if (!ENTITY_STATE.test(serializedProps)) {
    return errAsync(new RuntimeError(`Got something else than a state: ${entityType} ${entityId}`, { fullEntityId }))
  }
  return entities.upsert({ fullEntityId, serializedProps }).map(() => header)
}

/** The store refuses what is no JSON. To read each of thousands here as well would take too long. */
const ENTITY_STATE = /^\s*\{[\s\S]*"entityVersion"\s*:\s*\d/
