/*
 * Says for each village event who may cause it, which payload it takes and how it changes the
 * village. `Village` is imported as a type only, since that module imports this table at run time.
 */
import {
  ENTITY_CHANGED_EVENT,
  ENTITY_CREATED_EVENT,
  type EventTable,
  eventOf,
  ifDefined,
  PointGeometry,
} from '@/domain/kernel'
import { VillageRegisteredSchema, VillageZoneIdAssignedSchema } from './payloads'
import type { Village } from './Village'
import { VillageManagementUserRoles as allowRoles } from './vocabulary'

const event = eventOf<Village>()

export const villageEvents: EventTable<Village> = {
  VillageRegistered: event({
    kind: ENTITY_CREATED_EVENT,
    allowRoles,
    schema: VillageRegisteredSchema,
    apply: (village, { payload }) => {
      // Converted before any field is set, so coordinates that are refused leave the village as it
      // was.
      const geolocation = ifDefined(payload.geolocation, PointGeometry.fromCoords)
      if (geolocation.isErr()) return geolocation
      village.name = payload.name
      village.regionId = payload.regionId
      village.zoneId = payload.zoneId
      village.geolocation = geolocation.value
    },
  }),
  VillageZoneIdAssigned: event({
    kind: ENTITY_CHANGED_EVENT,
    allowRoles,
    schema: VillageZoneIdAssignedSchema,
    apply: (village, { payload }) => {
      village.zoneId = payload.zoneId
    },
  }),
}
