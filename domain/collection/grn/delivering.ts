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
import { FARM_HARVEST_STATUS_REJECTED } from '../farm-harvest/vocabulary'
import type { Grn } from './Grn'
import { E_GRN } from './ids'

/** Brings everything that the notes cover to the facility. */
export function deliverGrnsToFacility(grnIds: readonly EntityId[], context?: EventContext): ResultAsync<void> {
  return recordTogether(on =>
    findGrns(grnIds, context)
      .andThen(grns => ResultAsync.combine(grns.map(grn => grn.getFarmHarvests({ resetCache: true }))))
      .map(harvests => harvests.flatMap(ofOneGrn => ofOneGrn.exportArray()))
      // What was rejected on the way left its barrels, and is not delivered any more.
      .map(harvests => harvests.filter(harvest => harvest.status !== FARM_HARVEST_STATUS_REJECTED))
      .andThen(harvests => ResultAsync.combine(harvests.map(harvest => on(harvest).deliverToFacility(context))))
      .map(() => undefined),
  )
}

function findGrns(ids: readonly EntityId[], context?: EventContext): ResultAsync<Grn[]> {
  if (ids.length === 0) return errAsync(new RuntimeError('No GRNs selected'))
  return entityManager()
    .findMany<Grn>(E_GRN, ids, fullEntityContextOverrides(context))
    .andThen(grns => {
      const missing = ids.find(id => !grns.some(grn => grn.id === id))
      return missing ? err(new NotFound(`Entity of type ${E_GRN} not found by ID=${missing}`)) : ok(grns)
    })
}
