import {
  type EntityId,
  type EventContext,
  entityManager,
  err,
  errAsync,
  fullEntityContextOverrides,
  NotFound,
  ok,
  ResultAsync,
  RuntimeError,
  recordTogether,
} from '@/domain/kernel'
import type { FarmHarvest } from '../farm-harvest/FarmHarvest'
import { E_FARM_HARVEST } from '../farm-harvest/ids'
import { FARM_HARVEST_STATUS_REJECTED } from '../farm-harvest/vocabulary'
import { deliverLateBarrels } from '../farm-harvest/withBarrels'

/**
 * Brings everything that the notes cover to the facility. The harvests know their notes, so that barrels can be handed
 * over also when the server has refused the note itself.
 */
export function deliverGrnsToFacility(grnIds: readonly EntityId[], context?: EventContext): ResultAsync<void> {
  return recordTogether(on =>
    findHarvests(grnIds, context)
      // What was rejected on the way left its barrels, and is not delivered any more.
      .map(harvests => harvests.filter(harvest => harvest.status !== FARM_HARVEST_STATUS_REJECTED))
      .andThen(harvests => ResultAsync.combine(harvests.map(harvest => deliver(on(harvest), context))))
      .map(() => undefined),
  )
}

const deliver = (harvest: FarmHarvest, context?: EventContext): ResultAsync<unknown> =>
  harvest.deliveredToFacilityAt ? deliverLateBarrels(harvest, context) : harvest.deliverToFacility(context)

function findHarvests(grnIds: readonly EntityId[], context?: EventContext): ResultAsync<FarmHarvest[]> {
  if (grnIds.length === 0) return errAsync(new RuntimeError('No GRNs selected'))
  return entityManager()
    .findMany<FarmHarvest>(E_FARM_HARVEST, { grnId: grnIds }, fullEntityContextOverrides(context))
    .andThen(harvests => {
      const missing = grnIds.find(id => !harvests.some(({ grnId }) => grnId === id))
      return missing ? err(new NotFound(`No harvest is covered by GRN ${missing}`)) : ok(harvests)
    })
}
