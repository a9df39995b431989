import {
  DomainError,
  type EntityId,
  ensureThat,
  entityManager,
  errAsync,
  last,
  NotFound,
  type ResultAsync,
} from '@/domain/kernel'
import type { Batch } from '../batch/Batch'
import { BATCH_LOCATION_TYPE_DRYING_TABLE } from '../batch/BatchLocation'
import { E_BATCH } from '../batch/vocabulary'
import type { DryingTable } from '../drying-table/DryingTable'
import { E_DRYING_TABLE } from '../drying-table/vocabulary'
import type { JuteBag } from './JuteBag'

/** Where to look for a bag that is in no storage: at the table on which its last batch dried. */
export function findJuteBagDryingTable(juteBag: JuteBag): ResultAsync<DryingTable> {
  const context = juteBag.getFullEntityIdContext()
  if (juteBag.storageId) return errAsync(new DomainError('Jute bag is in storage'))

  return ensureThat(last(juteBag.batchIds), NotFound, ['Cannot find jute bag: empty'])
    .asyncAndThen(id => entityManager().findOne<Batch>(E_BATCH, id, context))
    .andThen(batch => ensureThat(firstDryingTableId(batch), NotFound, ['Cannot find jute bag']))
    .andThen(id => entityManager().findOne<DryingTable>(E_DRYING_TABLE, id, context))
}

/** Where a batch lay first when it dried. */
export function firstDryingTableId(batch: Batch): EntityId | undefined {
  for (const { location } of batch.locationHistory) {
    if (location.type === BATCH_LOCATION_TYPE_DRYING_TABLE) return location.id[0]
  }
}
