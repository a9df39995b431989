import type { CDateTime } from '../values/datetime'
import type { EntityId } from '../values/entityId'
import type { FullEntityId, FullEntityIdContext, UserId } from '../values/fullEntityId'
import type { Position } from '../values/position'
import type { UserRole } from '../values/userRoles'
import type { EntityEventKind, EntityEventMetadata } from './EntityEvent'

/** What a session fixes: set at sign-in, empty before. */
export interface StaticEventContext extends FullEntityIdContext {
  userId: UserId
  userRoles: readonly UserRole[]
}

/** Everything an event is stamped with. */
export interface FullEventContext extends StaticEventContext {
  dateTime: CDateTime
  geolocation?: Position
}

/** What one call overrides of the session, the clock and the position source. */
export type EventContext = Partial<FullEventContext>

export function entityEventContextToMetadata(
  kind: EntityEventKind,
  entityType: string,
  entityId: EntityId,
  context: FullEventContext,
): EntityEventMetadata {
  // The keys stand in the order of the stored text.
  return {
    kind,
    entityType,
    entityId,
    tenantId: context.tenantId,
    facilityId: context.facilityId,
    occurredAt: context.dateTime,
    initiatedBy: context.userId,
    geolocation: context.geolocation,
  }
}

/** The tenant and facility of a call, when it names both: half a pair must not mix with the session's other half. */
export function fullEntityContextOverrides(context?: Partial<FullEntityIdContext>): FullEntityIdContext | undefined {
  if (!context?.tenantId || !context.facilityId) return undefined
  return { facilityId: context.facilityId, tenantId: context.tenantId }
}

export function entityEventContextToFullEntityId(
  entityType: string,
  entityId: EntityId,
  { tenantId, facilityId }: FullEntityIdContext,
): FullEntityId {
  return { entityId, entityType, tenantId, facilityId }
}
