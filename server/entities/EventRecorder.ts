import {
  AccessDenied,
  Conflict,
  type Entity,
  type EntityEventMetadata,
  type EntityId,
  entityManager,
  err,
  type FacilityId,
  isEntityCreatedEvent,
  NotFound,
  ok,
  type Result,
} from '@/domain'
import type { SignedIn } from '../secrets/AccessTokens'
import type { EntityStore, RecordedEvent } from './EntityStore'
import { onItsOwn } from './onItsOwn'
import type { ReceivedEvent } from './receivedEvents'

export interface RefusedEvent {
  metadata: EntityEventMetadata
  error: Error
}

/** Records the events of one request in memory, to be stored together once all were looked at. */
export class EventRecorder {
  readonly changed = new Set<Entity>()
  /** By their ids. */
  readonly recorded = new Map<string, RecordedEvent>()
  private readonly loaded = new Map<EntityId, Entity>()
  private readonly refused = new Set<EntityId>()

  constructor(
    private readonly store: EntityStore,
    private readonly sender: SignedIn,
    private readonly facilityIds: readonly FacilityId[],
  ) {}

  /** Answers the events that were not recorded. */
  async recordAll(events: readonly ReceivedEvent[]): Promise<RefusedEvent[]> {
    const refused: RefusedEvent[] = []
    for (const received of events) {
      const outcome = await this.record(received)
      if (outcome.isErr()) refused.push({ metadata: received.event.metadata, error: outcome.error })
    }
    return refused
  }

  private async record(received: ReceivedEvent): Promise<Result<unknown>> {
    const { id, metadata } = received.event
    // Sent again, because the answer to the first time never arrived.
    if (this.recorded.has(id) || this.store.knowsEvent(this.sender.tenantId, id)) return ok()
    // What follows a refused event was done to an entity that does not exist, even where its version would fit.
    if (this.refused.has(metadata.entityId)) return err(new Conflict('An earlier event of the entity was refused'))

    const entity = this.ensureMayBeSent(received)
      .andThen(() => this.findEntity(received))
      .andThrough(({ entityVersion }) =>
        // Before all rules: one that fails only on the newer state would blame the user.
        received.version === entityVersion + 1 ? ok() : err(new Conflict('The entity has changed in the meantime')),
      )
    const outcome = await entity.asyncAndThen(found =>
      found
        .recordExternalEvent(received.event, this.sender.roles, received.version)
        .andTee(() => this.changed.add(found)),
    )
    if (outcome.isErr()) this.refused.add(metadata.entityId)
    else this.recorded.set(id, { id, entityId: metadata.entityId, version: received.version, text: received.text })
    return outcome
  }

  private ensureMayBeSent({ event: { metadata } }: ReceivedEvent): Result<void> {
    const { userId, tenantId } = this.sender
    const isOwn = metadata.initiatedBy === userId && metadata.tenantId === tenantId
    return isOwn && this.facilityIds.includes(metadata.facilityId)
      ? ok()
      : err(new AccessDenied('The event is not of the user who sent it, or not of a facility of theirs'))
  }

  private findEntity({ event }: ReceivedEvent): Result<Entity> {
    const { entityId, entityType, tenantId, facilityId } = event.metadata
    const known = this.loaded.get(entityId) ?? this.store.find(tenantId, entityId)
    if (!known && !isEntityCreatedEvent(event)) return err(new NotFound(`${entityType} ${entityId} is unknown`))

    const entity = known
      ? ok(known)
      : entityManager().entityFactory.make(entityType, { entityId, entityType, tenantId, facilityId })
    return entity.andTee(found => {
      this.loaded.set(entityId, onItsOwn(found))
    })
  }
}
