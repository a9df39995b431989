/*
 * Defines what each event does to the fields of a share, who may cause it and, for registering and
 * weighing, which payload it must carry. Both of these go through `weigh`, so the weight, the
 * person and the time are set together.
 */
import {
  ENTITY_ARCHIVED_EVENT,
  ENTITY_CHANGED_EVENT,
  ENTITY_CREATED_EVENT,
  ENTITY_DELETED_EVENT,
  type EntityEventMetadata,
  type EventTable,
  eventOf,
  USER_ROLE_SYSTEM,
} from '@/domain/kernel'
import { JuteBagHubAndManagementUserRoles as allowRoles } from '../jute-bag/roles'
import type { JuteBagHarvest } from './JuteBagHarvest'
import { JuteBagHarvestRegisteredSchema, JuteBagHarvestWeighedSchema } from './payloads'

const event = eventOf<JuteBagHarvest>()

export const juteBagHarvestEvents: EventTable<JuteBagHarvest> = {
  JuteBagHarvestRegistered: event({
    kind: ENTITY_CREATED_EVENT,
    allowRoles,
    schema: JuteBagHarvestRegisteredSchema,
    apply(share, { payload, metadata }) {
      share.batchId = payload.batchId
      share.grade = payload.grade
      share.juteBagId = payload.juteBagId
      share.baggedBy = metadata.initiatedBy
      share.baggedAt = metadata.occurredAt
      // A share may be bagged before it is weighed. Without a weight the three weighing fields
      // stay as they are until `JuteBagHarvestWeighed` comes.
      if (payload.weightInGrams !== undefined) weigh(share, payload.weightInGrams, metadata)
    },
  }),
  JuteBagHarvestWeighed: event({
    kind: ENTITY_CHANGED_EVENT,
    allowRoles,
    schema: JuteBagHarvestWeighedSchema,
    // Weighing again overwrites the earlier weight, person and time.
    apply: (share, { payload, metadata }) => weigh(share, payload.weightInGrams, metadata),
  }),
  JuteBagHarvestDiscarded: event({
    kind: ENTITY_CHANGED_EVENT,
    allowRoles,
    apply(share, { metadata }) {
      // The weight stays, so the share can still tell what was thrown away.
      share.discardedAt = metadata.occurredAt
    },
  }),
  JuteBagHarvestDeleted: event({
    kind: ENTITY_DELETED_EVENT,
    allowRoles,
    apply(share) {
      // Sums over shares count a missing weight as 0. Who weighed it and when are left as they
      // were.
      share.weightInGrams = undefined
    },
  }),
  JuteBagHarvestArchived: event({ kind: ENTITY_ARCHIVED_EVENT, allowRoles: [USER_ROLE_SYSTEM], apply() {} }),
}

function weigh(share: JuteBagHarvest, grams: number, { initiatedBy, occurredAt }: EntityEventMetadata) {
  share.weightInGrams = grams
  share.weightedBy = initiatedBy
  share.weighedAt = occurredAt
}
