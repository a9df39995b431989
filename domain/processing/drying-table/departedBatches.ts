import { type EntityId, type EventContext, entityManager, ResultAsync, USER_ROLE_SYSTEM, uniq } from '@/domain/kernel'
import type { Batch } from '../batch/Batch'
import { BATCH_LOCATION_TYPE_DRYING_TABLE } from '../batch/BatchLocation'
import { E_BATCH } from '../batch/vocabulary'
import type { DryingTable } from './DryingTable'

/**
 * Frees tables from batches that don't dry on them, or not yet: when two people move a batch at the same time, the server
 * lets it go with the first of them, and still fills the tables of both.
 */
export function freeFromDeparted(tables: readonly DryingTable[], context?: EventContext): ResultAsync<DryingTable[]> {
  const batchIds = uniq(tables.flatMap(table => table.busySections.map(({ batchId }) => batchId)))
  return entityManager()
    .findMany<Batch>(E_BATCH, batchIds)
    .andThen(batches => {
      const locations = new Map(batches.map(({ id, location }) => [id, location]))
      const liesOn = (table: DryingTable, batchId: EntityId) => {
        const location = locations.get(batchId)
        return location?.type === BATCH_LOCATION_TYPE_DRYING_TABLE && location.id.includes(table.id)
      }
      const free = (table: DryingTable) =>
        table.busySections
          .filter(({ batchId }) => !liesOn(table, batchId))
          .map(({ batchId }) => table.free({ batchId }, context))
      return ResultAsync.combine(tables.flatMap(free)).map(() => [...tables])
    })
}

/** The tables as people find them, for whoever only looks: copies, of which nothing is recorded. */
export const withoutDeparted = (tables: readonly DryingTable[]): ResultAsync<DryingTable[]> =>
  freeFromDeparted(
    tables.map(table => table.pretend()),
    { userRoles: [USER_ROLE_SYSTEM] },
  )
