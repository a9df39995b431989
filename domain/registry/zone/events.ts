/*
 * Says for each zone event who may cause it, which payload it takes and how it changes the zone.
 * The type-only import of `Zone` avoids a cycle at run time.
 */
import { ENTITY_CHANGED_EVENT, ENTITY_CREATED_EVENT, type EventTable, eventOf, PolygonGeometry } from '@/domain/kernel'
import { ZoneGeometryRecordedSchema, ZoneRegisteredSchema } from './payloads'
import { ZoneManagementUserRoles as allowRoles } from './vocabulary'
import type { Zone } from './Zone'

const event = eventOf<Zone>()

export const zoneEvents: EventTable<Zone> = {
  ZoneRegistered: event({
    kind: ENTITY_CREATED_EVENT,
    allowRoles,
    schema: ZoneRegisteredSchema,
    apply: (zone, { payload }) => {
      zone.regionId = payload.regionId
      zone.name = payload.name
    },
  }),
  ZoneGeometryRecorded: event({
    kind: ENTITY_CHANGED_EVENT,
    allowRoles,
    schema: ZoneGeometryRecordedSchema,
    apply: (zone, { payload }) => {
      const geometry = PolygonGeometry.fromGeoJson(payload.polygon)
      // A polygon that is refused is answered as a failure, and the zone keeps its former outline.
      if (geometry.isErr()) return geometry
      zone.geometry = geometry.value
    },
  }),
}
