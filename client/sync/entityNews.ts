import {
  entityManager,
  err,
  type FullEntityId,
  fromThrowable,
  ok,
  type Result,
  type ResultAsync,
  RuntimeError,
} from '@/domain/kernel'
import type { EntityStorageAdapter } from '../storage'
import type { SqliteEntityStorage } from '../stores'

/** What the server tells of an entity: its state, or nothing when it has ended. */
export interface EntityNews {
  fullEntityId: FullEntityId
  serializedProps?: string
}

interface EntityStores {
  entities: SqliteEntityStorage
  adapter: EntityStorageAdapter
}

/** Whoever reads the whole answer first can refuse it as a whole. */
export function readEntityText(text: string): Result<EntityNews> {
  return entityManager()
    .serializer.deserializeHeader(text)
    .andThen(([header, serializedProps]) => {
      const { entityType, entityId, tenantId, facilityId } = header
      const fullEntityId = { entityType, entityId, tenantId, facilityId }
      if (header.archivedAt || header.deletedAt) return ok({ fullEntityId })
      if (isState(serializedProps)) return ok({ fullEntityId, serializedProps })
      const message = serializedProps
        ? `Got something else than the state of an entity: ${entityType} ${entityId}`
        : `Got empty props for an entity that is not archived or deleted: ${entityType} ${entityId}`
      return err(new RuntimeError(message, { fullEntityId }))
    })
}

const parse = fromThrowable((text: string): unknown => JSON.parse(text))

function isState(text?: string): boolean {
  const state = text && parse(text).unwrapOr(undefined)
  return Number.isInteger((state as { entityVersion?: unknown } | undefined)?.entityVersion)
}

/** Lets the news replace what is stored of the entity. One that has ended is removed. */
export function storeEntityNews(
  { entities, adapter }: EntityStores,
  { fullEntityId, serializedProps }: EntityNews,
): ResultAsync<void> {
  if (serializedProps !== undefined) return entities.upsert({ fullEntityId, serializedProps })
  return entities.delete(fullEntityId).andTee(() => adapter.forget(fullEntityId))
}
