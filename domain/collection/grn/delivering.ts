import {
  type EntityId,
  type EventContext,
  entityManager,
  err,
  errAsync,
  fullEntityContextOverrides,
  groupBy,
  NotFound,
  ok,
  okAsync,
  ResultAsync,
  RuntimeError,
  recordTogether,
} from '@/domain/kernel'
import type { FarmHarvest } from '../farm-harvest/FarmHarvest'
import { E_FARM_HARVEST } from '../farm-harvest/ids'
import { FARM_HARVEST_STATUS_REJECTED } from '../farm-harvest/vocabulary'
import { deliverCarried } from '../farm-harvest/withBarrels'

/**
 * Brings everything that the notes cover to the facility. The harvests know their notes, so that barrels can be handed
 * over also when the server has refused the note itself.
 */
export function deliverGrnsToFacility(grnIds: readonly EntityId[], context?: EventContext): ResultAsync<void> {
  return recordTogether(on =>
    findHarvests(grnIds, context).andThen(harvests => {
      const notes = groupBy(harvests, ({ grnId }) => grnId)
      return ResultAsync.combine([...notes.values()].map(covered => deliver(covered.map(on), context))).map(
        () => undefined,
      )
    }),
  )
}

/** What one note covers. It is refused when the driver has none of that in the car. */
function deliver(covered: readonly FarmHarvest[], context?: EventContext): ResultAsync<unknown> {
  // What was rejected on the way left its barrels, and is not delivered any more.
  const harvests = covered.filter(({ status }) => status !== FARM_HARVEST_STATUS_REJECTED)
  const [first] = harvests
  if (!first) return okAsync()
  const moved = harvests.filter(({ batchId }) => !batchId).map(harvest => deliverCarried(harvest, context))
  return ResultAsync.combine(moved).andThen(hasMoved =>
    hasMoved.includes(true) ? okAsync<unknown>(undefined) : first.deliverToFacility(context),
  )
}

function findHarvests(grnIds: readonly EntityId[], context?: EventContext): ResultAsync<FarmHarvest[]> {
  if (grnIds.length === 0) return errAsync(new RuntimeError('No GRNs selected'))
  return entityManager()
    .findMany<FarmHarvest>(E_FARM_HARVEST, { grnId: grnIds }, fullEntityContextOverrides(context))
    .andThen(harvests => {
      const missing = grnIds.find(id => !harvests.some(({ grnId }) => grnId === id))
      return missing ? err(new NotFound(`No harvest is covered by GRN ${missing}`)) : ok(harvests)
    })
}
