import { RuntimeError } from '../errors'
import { combine, err, ok, type Result } from '../result'
import type { UserRole } from '../values/userRoles'
import type { Entity } from './Entity'
import { ENTITY_ARCHIVED_EVENT, ENTITY_CHANGED_EVENT, ENTITY_DELETED_EVENT, EntityEvent } from './EntityEvent'
import { type EventContext, entityEventContextToMetadata } from './EventContext'
import {
  ensureEventMatchesEntity,
  ensureEventVersionMatchesEntity,
  findEventDesc,
  getExpectedEntityVersion,
  validateEvent,
  validateEventPayload,
  validateRoles,
} from './eventChecks'
import { EntityEventStorageEntityVersionMismatch } from './eventErrors'
import { entityManager } from './sharedEntityManager'

const MAX_ATTEMPTS = 11

/** Records one event; when the event storage is ahead of the instance, reloads it and tries again. */
export async function recordThat<Payload>(
  entity: Entity,
  which: string,
  payload: Payload,
  context?: EventContext,
): Promise<Result<EntityEvent<Payload>>> {
  for (let attempt = 0; attempt < MAX_ATTEMPTS; attempt++) {
    // The event is checked against the state, and stamped with the time, that earlier appends leave.
    await entity.getEventsWriteQueue().awaitFinished()
    const assembled = assembleEvent(entity, which, payload, context)
    if (assembled.isErr()) return assembled
    const recorded = await recordEvent(entity, assembled.value)
    if (recorded.isOk() || !isBehind(entity, recorded.error)) return recorded
    const reloaded = await entity.selfReload()
    if (reloaded.isErr()) return err(reloaded.error)
  }
  return err(new RuntimeError('Too many reload attempts', entity.getFullId()))
}

function isBehind(entity: Entity, error: Error): boolean {
  const { entityVersion } = entity
  if (!(error instanceof EntityEventStorageEntityVersionMismatch) || entityVersion < 0) return false
  return !entity.isThrowaway() && error.actualVersion !== undefined && error.actualVersion > entityVersion
}

/** Records an event that was assembled elsewhere, under the version that it has there. */
export async function recordExternalEvent<Event extends EntityEvent>(
  entity: Entity,
  event: Event,
  userRoles: readonly UserRole[],
  version: number,
): Promise<Result<Event>> {
  const checked = combine(
    validateEvent(entity, event, userRoles),
    ensureEventMatchesEntity(entity, event),
    ensureEventVersionMatchesEntity(entity, event, version),
  )
  if (checked.isErr()) return err(checked.error)
  await entity.getEventsWriteQueue().awaitFinished()
  return recordEvent(entity, event)
}

/** The event as it would be recorded now, when the user may record it and the entity's state admits it. */
export function assembleEvent<Payload>(
  entity: Entity,
  which: string,
  payload: Payload,
  context?: EventContext,
): Result<EntityEvent<Payload>> {
  const prepared = combine(findEventDesc(entity, which), entityManager().eventContextProvider.mergeContext(context))
  if (prepared.isErr()) return err(prepared.error)
  const [description, merged] = prepared.value

  const roles = validateRoles(entity, description, merged.userRoles, which)
  if (roles.isErr()) return err(roles.error)

  const metadata = entityEventContextToMetadata(description.kind, entity._entityType, entity.id, merged)
  return validateEventPayload(entity, description, EntityEvent.assemble(which, payload, metadata), roles.value)
}

/** Appends the event and applies it. What is refused, by a check or by the event's own effect, is never stored. */
export async function recordEvent<Event extends EntityEvent>(entity: Entity, event: Event): Promise<Result<Event>> {
  const expected = getExpectedEntityVersion(entity, event)
  if (expected.isErr()) return err(expected.error)

  if (!entity.isPretend()) {
    const tried = await applyEvent(entity.throwawayCopy(), event, entity.entityVersion + 1)
    if (tried.isErr()) return err(tried.error)
  }

  const appended = await entity.getEventsWriteQueue().push(event, expected.value)
  if (appended.isErr()) return err(appended.error)
  if (entity.entityVersion < appended.value) {
    const applied = await applyEvent(entity, event, appended.value)
    if (applied.isErr()) return err(applied.error)
  } else if (entity.isPretend()) {
    // The storage of dry runs refuses nothing: of two commands at once, the one that comes second is refused here.
    return err(new EntityEventStorageEntityVersionMismatch(event, expected.value, entity.entityVersion))
  }
  // Else a reload that ran meanwhile has brought the event in already.
  return announceEvent(entity, event).map(() => event)
}

/** Tells whoever must know of a recorded event. */
export function announceEvent(entity: Entity, event: EntityEvent): Result<void> {
  // The storage may have let go of the instance since it was loaded; only one that it holds is written.
  const registered = entity._registerFn?.(entity)
  if (registered?.isErr()) return registered

  const { kind } = event.metadata
  if (kind === ENTITY_CHANGED_EVENT && !entity.isThrowaway() && entity.shouldArchiveOnEvent(event.which)) {
    entityManager().collectToArchive(entity, event)
  }
  return ok()
}

/** Changes the entity's state as the class's table says, and raises its version to that of the event. */
export async function applyEvent(entity: Entity, event: EntityEvent, version: number): Promise<Result<void>> {
  const applicable = combine(
    findEventDesc(entity, event.which),
    ensureEventMatchesEntity(entity, event),
    ensureEventVersionMatchesEntity(entity, event, version),
  )
  if (applicable.isErr()) return err(applicable.error)

  const effect = applicable.value[0].apply(entity, event)
  // An effect that is done at once is not awaited: nobody may meet the entity between its new state and its new version.
  const outcome = effect && 'then' in effect ? await effect : effect
  if (outcome?.isErr()) return err(outcome.error)

  const { kind, occurredAt } = event.metadata
  if (kind === ENTITY_ARCHIVED_EVENT) entity.archivedAt = occurredAt
  if (kind === ENTITY_DELETED_EVENT) entity.deletedAt = occurredAt
  entity.entityVersion = version
  entity._isChanged = true
  return ok()
}
