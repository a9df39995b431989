/*
 * Maps each farm event to who may record it, what its payload must look like, which state it needs
 * and how it changes the farm. The commands in Farm do the lookups that need the store; the
 * handlers here work from the farm and the event alone, and take times from the event's metadata
 * instead of the clock.
 */
import {
  type CDateTime,
  ENTITY_CHANGED_EVENT,
  ENTITY_CREATED_EVENT,
  ENTITY_DELETED_EVENT,
  type EventTable,
  eventOf,
} from '@/domain/kernel'
import type { Farm } from './Farm'
import { FarmNameGenerator } from './FarmNameGenerator'
import { FarmLandRightsChangedSchema, FarmRegisteredSchema, FarmRenamedSchema } from './payloads'
import { FarmManagementUserRoles as allowRoles } from './vocabulary'

const event = eventOf<Farm>()

export const farmEvents: EventTable<Farm> = {
  FarmRegistered: event({
    kind: ENTITY_CREATED_EVENT,
    allowRoles,
    schema: FarmRegisteredSchema,
    apply: (farm, { payload, metadata }) => {
      farm.farmerId = payload.farmerId
      farm.plotId = payload.plotId
      farm.landRight = payload.landRight
      // farmerId and plotId must be set above this line, because the generated name is worked out
      // from both.
      farm.name = payload.name ?? generatedName(farm)
      if (payload.isActive) activate(farm, metadata.occurredAt)
    },
  }),
  FarmActivated: event({
    kind: ENTITY_CHANGED_EVENT,
    allowRoles,
    // Refuses to activate a farm twice, which would overwrite activatedAt.
    validate: farm => farm.ensureActivityStatusIs(false),
    apply: (farm, { metadata }) => activate(farm, metadata.occurredAt),
  }),
  FarmDeactivated: event({
    kind: ENTITY_CHANGED_EVENT,
    allowRoles,
    validate: farm => farm.ensureActivityStatusIs(true),
    apply: (farm, { metadata }) => {
      farm.isActive = false
      farm.deactivatedAt = metadata.occurredAt
    },
  }),
  FarmRenamed: event({
    kind: ENTITY_CHANGED_EVENT,
    allowRoles,
    schema: FarmRenamedSchema,
    apply: (farm, { payload }) => {
      // Neither farmer nor plot changes after registration, so the generated name comes out the
      // same as before.
      farm.name = payload.name ?? generatedName(farm)
    },
  }),
  FarmLandRightsChanged: event({
    kind: ENTITY_CHANGED_EVENT,
    allowRoles,
    schema: FarmLandRightsChangedSchema,
    apply: (farm, { payload }) => {
      farm.landRight = payload.landRight
    },
  }),
  FarmDeleted: event({
    kind: ENTITY_DELETED_EVENT,
    allowRoles,
    // There are no fields to change: the event's kind is what marks the farm as deleted.
    apply: () => {},
  }),
}

const generatedName = (farm: Farm) => FarmNameGenerator.generateRandom(farm.farmerId, farm.plotId)

function activate(farm: Farm, time: CDateTime) {
  farm.isActive = true
  farm.activatedAt = time
}
