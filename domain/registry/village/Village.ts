/*
 * Models a village as an entity that changes through events. Its commands don't set fields: they
 * pass the payload with an event name to the base class, and `villageEvents` says how that event
 * is checked and applied. The optional fields start as undefined.
 */
import {
  Entity,
  type EntityEvent,
  type EventContext,
  type PointGeometry,
  type RegionId,
  type ResultAsync,
} from '@/domain/kernel'
import type { ZoneId } from '../zone/vocabulary'
import { villageEvents } from './events'
import type { VillageRegisteredPayload, VillageZoneIdAssignedPayload } from './payloads'
import type { VillageId } from './vocabulary'

export class Village extends Entity {
  // A village that is loaded or created always has these.
  name!: string
  regionId!: RegionId

  zoneId?: ZoneId = undefined
  geolocation?: PointGeometry = undefined

  override get _events() {
    return villageEvents
  }

  static register(
    id: VillageId,
    payload: VillageRegisteredPayload,
    context?: EventContext,
  ): ResultAsync<[Village, EntityEvent]> {
    return this.createWith(id, 'VillageRegistered', payload, context)
  }

  assignZone(payload: VillageZoneIdAssignedPayload, context?: EventContext) {
    return this.recordThat('VillageZoneIdAssigned', payload, context)
  }

  /**
   * The event names must be the ones that the methods pass on and that `villageEvents` has as
   * keys.
   */
  static {
    Village.Command('VillageRegistered', 'register')
    Village.Command('VillageZoneIdAssigned', 'assignZone')
  }
}
