/*
 * Models a zone as an entity that changes through events. Its commands pass a payload with an
 * event name to the base class, and `zoneEvents` says how that event is checked and applied.
 */
import {
  Entity,
  type EntityEvent,
  type EventContext,
  type PolygonGeometry,
  type RegionId,
  type ResultAsync,
} from '@/domain/kernel'
import { zoneEvents } from './events'
import type { ZoneGeometryRecordedPayload, ZoneRegisteredPayload } from './payloads'
import type { ZoneId } from './vocabulary'

/** A part of a region that holds several villages. */
export class Zone extends Entity {
  // A zone that is loaded or created always has these.
  regionId!: RegionId
  name!: string

  /**
   * Undefined until `recordGeometry` succeeds, since the payload for registering has no place for
   * an outline.
   */
  geometry?: PolygonGeometry = undefined

  override get _events() {
    return zoneEvents
  }

  static register(
    id: ZoneId,
    payload: ZoneRegisteredPayload,
    context?: EventContext,
  ): ResultAsync<[Zone, EntityEvent]> {
    return this.createWith(id, 'ZoneRegistered', payload, context)
  }

  recordGeometry(payload: ZoneGeometryRecordedPayload, context?: EventContext) {
    return this.recordThat('ZoneGeometryRecorded', payload, context)
  }

  /**
   * These names must match the keys of `zoneEvents`.
   */
  static {
    Zone.Command('ZoneRegistered', 'register')
    Zone.Command('ZoneGeometryRecorded', 'recordGeometry')
  }
}
