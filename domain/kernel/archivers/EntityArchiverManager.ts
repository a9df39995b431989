import type { Entity } from '../entities/Entity'
import type { EntityEvent } from '../entities/EntityEvent'
import type { EntityLoader } from '../entities/EntityLoader'
import { RuntimeError } from '../errors'
import { combineAsync, errAsync, okAsync, ResultAsync } from '../result'
import type { FullEntityId, TenantId, UserId } from '../values/fullEntityId'

/** Retires the finished entities of one type, with whatever is finished along with them. */
export interface Archiver<E extends Entity = Entity> {
  readonly entityType: string
  archive(entity: E, event: EntityEvent, systemUserId: UserId): ResultAsync<unknown>
}

/** Names the user under whom a tenant's archive events are recorded. */
export interface SystemUserIdProvider {
  getSystemUserId(tenantId: TenantId): ResultAsync<UserId>
}

interface CollectedEntity {
  fullEntityId: FullEntityId
  event: EntityEvent
}

/** Collects the entities whose events ask for archiving, and hands them to their archivers at the next flush. */
export class EntityArchiverManager {
  private readonly archivers = new Map<string, Archiver>()
  private readonly toArchive = new Map<string, CollectedEntity>()
  private systemUserIdProvider?: SystemUserIdProvider

  setSystemUserIdProvider(provider?: SystemUserIdProvider): this {
    this.systemUserIdProvider = provider
    return this
  }

  register(archiver: Archiver): this {
    this.archivers.set(archiver.entityType, archiver)
    return this
  }

  /** An entity collected again is archived once, with its latest event. */
  collect(entity: Entity, event: EntityEvent): void {
    const fullEntityId = entity.getFullId()
    this.toArchive.set(`${fullEntityId.entityType}:${fullEntityId.entityId}`, { fullEntityId, event })
  }

  hasEntitiesToArchive(): boolean {
    return this.toArchive.size > 0
  }

  /** Archives all that is collected. What fails stays collected and is tried again at the next flush. */
  archiveCollected(loader: EntityLoader): ResultAsync<void> {
    const provider = this.systemUserIdProvider
    if (!provider) return errAsync(new RuntimeError('SystemUserIdProvider was not configured'))

    const archived = [...this.toArchive].map(([key, collected]) =>
      this.loadAndArchive(collected, loader, provider).andTee(() => {
        // Collected again in the meantime, it has a new event to be archived for.
        if (this.toArchive.get(key) === collected) this.toArchive.delete(key)
      }),
    )
    return ResultAsync.combine(archived).map(() => undefined)
  }

  archiveEntity(entity: Entity, event: EntityEvent, systemUserId: UserId): ResultAsync<void> {
    if (entity.archivedAt || entity.deletedAt) return okAsync()
    const archiver = this.archivers.get(entity._entityType)
    if (!archiver) return errAsync(new RuntimeError(`No archiver for ${entity._entityType} is registered`))
    return archiver.archive(entity, event, systemUserId).map(() => undefined)
  }

  reset(): void {
    this.archivers.clear()
    this.toArchive.clear()
  }

  private loadAndArchive(
    { fullEntityId, event }: CollectedEntity,
    loader: EntityLoader,
    provider: SystemUserIdProvider,
  ): ResultAsync<void> {
    // An entity that is gone by now needs no archiving, but not finding it would fail every later flush.
    const entity = loader.findOneByFullId(fullEntityId, { withArchived: true, withDeleted: true })
    return combineAsync(entity, provider.getSystemUserId(fullEntityId.tenantId)).andThen(([found, systemUserId]) =>
      this.archiveEntity(found, event, systemUserId),
    )
  }
}
