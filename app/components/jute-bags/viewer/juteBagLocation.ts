import { ifDefinedAsync, ok, type ResultAsync } from '@/domain/kernel'
import { type Batch, DryingTable, findJuteBagDryingTable, firstDryingTableId, type JuteBag } from '@/domain/processing'
import type { JuteBagLocation } from '../useJuteBagLabels'

const UNKNOWN: JuteBagLocation = { type: 'unknown' }

const findLocation = (juteBag: JuteBag): ResultAsync<JuteBagLocation> =>
  juteBag.storageId
    ? juteBag.getStorage().map(storage => (storage ? { type: 'storage', storage } : UNKNOWN))
    : findJuteBagDryingTable(juteBag).map(dryingTable => ({ type: 'drying-table', dryingTable }))

/** Never fails: what can't be found is unknown. */
export const readJuteBagLocation = (juteBag: JuteBag): ResultAsync<JuteBagLocation, never> =>
  findLocation(juteBag).orElse(() => ok(UNKNOWN))

/** Where the new bags of a batch stand. Never fails: nothing when it can't be found. */
export const readBatchDryingTable = (batch: Batch): ResultAsync<DryingTable | undefined, never> =>
  ifDefinedAsync(firstDryingTableId(batch), id => DryingTable.loadById<DryingTable>(id)).orElse(() => ok(undefined))
