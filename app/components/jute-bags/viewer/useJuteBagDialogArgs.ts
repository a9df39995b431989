/*
 * Gathers all that the sheet of a jute bag shows into one plain object. The shares are read first,
 * past the cache; then the location, batches, reporter and shipment title are read together and
 * mapped. Location, reporter and title fall back to a default when they can't be read, so the
 * sheet still opens without them, while a failure to read the shares or batches fails the whole
 * result.
 */
import { batchLabelNumberLabel } from '@/app/components/batches/batchLabelNumberLabel'
import { type TaproClient, useSdk } from '@/client'
import { combineAsync, ifDefinedAsync, okAsync, type ResultAsync } from '@/domain/kernel'
import {
  BATCH_LOCATION_TYPE_BAGGED,
  type Batch,
  type BatchId,
  JUTE_BAG_STATUS_ADDED_TO_SHIPMENT,
  JUTE_BAG_STATUS_DISCARDED,
  JUTE_BAG_STATUS_SHIPPED,
  type JuteBag,
  type JuteBagHarvest,
  Shipment,
} from '@/domain/processing'
import { FullName, type FullNameRecord } from '@/domain/registry'
import type { JuteBagDialogArgs } from '../bag-sheet/juteBagEntry'
import { useJuteBagLabels } from '../useJuteBagLabels'
import { isJuteBagClosed } from './batchJuteBags'
import { readJuteBagLocation } from './juteBagLocation'

/** Reads what the sheet of a bag shows, seen from a batch or from none. */
export const useJuteBagDialogArgs = (batchId?: BatchId) => {
  const { client } = useSdk()
  const { locationLabel, placeLabel } = useJuteBagLabels()

  return (juteBag: JuteBag, { isReadOnly }: { isReadOnly?: boolean }): ResultAsync<JuteBagDialogArgs> =>
    juteBag.getJuteBagHarvests({ resetCache: true }).andThen(harvests =>
      combineAsync(
        readJuteBagLocation(juteBag),
        juteBag.getBatches(),
        readReporter(client, juteBag),
        readShipmentTitle(juteBag),
      ).map(([location, batches, byName, waitsInShipment]): JuteBagDialogArgs => {
        const { labelNumber, status, isDamaged, damagedAt: at, damageDescription: description } = juteBag
        const shares = harvests.exportArray()
        // Without a batch this stays undefined, and the filter below then keeps every share as a
        // row. Seen from a batch that put in 12,500 g beside one other, the result has
        // thisBatchWeightInGrams 12,500 and a single row for the other.
        const thisBatch = batchId ? shares.find(share => share.batchId === batchId) : undefined
        return {
          labelNumber,
          locationLabel: placeLabel(juteBag, locationLabel(location)),
          batchId,
          thisBatchWeightInGrams: thisBatch?.weightInGrams,
          rows: shares.filter(share => share !== thisBatch).map(share => toRow(share, batches)),
          isNew: false,
          hasThisBatch: thisBatch !== undefined,
          isSealed: juteBag.isSealed(),
          isClosed: isJuteBagClosed(juteBag),
          isReadOnly,
          damage: isDamaged ? { at, byName, description } : undefined,
          isDiscarded: status === JUTE_BAG_STATUS_DISCARDED,
          isInShipment: status === JUTE_BAG_STATUS_ADDED_TO_SHIPMENT || status === JUTE_BAG_STATUS_SHIPPED,
          waitsInShipment,
        }
      }),
    )
}

const toRow = ({ id, batchId, weightInGrams }: JuteBagHarvest, batches: readonly Batch[]) => {
  // If the batch is not among those read, the row shows its bare id as the label and counts as not
  // final.
  const batch = batches.find(({ id }) => id === batchId)
  return {
    juteBagHarvestId: id,
    batchId,
    label: batch ? batchLabelNumberLabel(batch.labelNumber) : batchId,
    weightInGrams,
    isFinal: batch?.location.type === BATCH_LOCATION_TYPE_BAGGED,
  }
}

/** Nothing for a bag that waits in none. */
const readShipmentTitle = ({ status, shipmentId }: JuteBag): ResultAsync<string | undefined> =>
  ifDefinedAsync(status === JUTE_BAG_STATUS_ADDED_TO_SHIPMENT ? shipmentId : undefined, id =>
    Shipment.loadById<Shipment>(id).map(({ title }) => title),
  ).orElse(() => okAsync(undefined))

/** Who reported the damage. Nothing for somebody who no longer works here. */
const readReporter = (client: TaproClient, { damagedReportedBy }: JuteBag): ResultAsync<string | undefined> =>
  ifDefinedAsync(damagedReportedBy, userId =>
    client
      .getFacilityUser(userId)
      .andThen(({ name }) => FullName.construct(name as FullNameRecord))
      .map(name => name.getFullName()),
  ).orElse(() => okAsync(undefined))
