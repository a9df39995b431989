/*
 * Loads what the shipment screen shows: the shipment, its bag list, the weight per batch and the
 * harvests behind the batches. The contents of the bags give the weights, and the batch ids among
 * those weights then drive the queries for labels and origins. An origin that cannot be read is
 * reported and left out instead of failing the load.
 */
import { batchLabelNumberLabel } from '@/app/components/batches'
import { type BatchOrigin, readBatchOrigin } from '@/app/components/batches/origins'
import { type JuteBagListItem, useSdkJuteBags } from '@/app/components/jute-bags'
import { useSentry } from '@/app/frame/crash-reports'
import { type Load, useLoader } from '@/app/frame/queries'
import { useEm } from '@/client'
import { FARM_HARVEST_STATUS_BATCH_ASSIGNED, FarmHarvest } from '@/domain/collection'
import { combineAsync, ok, okAsync, ResultAsync } from '@/domain/kernel'
import { Batch, type BatchId, Shipment, type ShipmentId } from '@/domain/processing'
import { useJuteBagItemsLoader } from '../useJuteBagItemsLoader'
import { readBatchWeights } from './readBatchWeights'

export type ShipmentBatchItem = { batchId: BatchId; label: string; weightInGrams: number }

type ShipmentData = {
  shipment: Shipment
  isPreparing: boolean
  juteBags: readonly JuteBagListItem[]
  /**
   * Summed from the bag items and not from the batches, so an item without its juteBag entity
   * still counts here although its contents are not read.
   */
  totalWeightInGrams: number
  batches: readonly ShipmentBatchItem[]
  origins: readonly BatchOrigin[]
}

/** A shipment with its jute bags and what is in them, with the same few queries however many there are. */
export const useShipmentData = (shipmentId: ShipmentId): Load<ShipmentData | undefined> => {
  const em = useEm()
  const loadItems = useJuteBagItemsLoader()
  const { getContentsOf } = useSdkJuteBags()
  const { capture } = useSentry('useShipmentData')

  // The query promises no order, so the rows are sorted by label. A batch that the query does not
  // return gets no row, whatever its weight.
  const readBatchItems = (weights: ReadonlyMap<BatchId, number>): ResultAsync<ShipmentBatchItem[]> =>
    em.findMany(Batch, [...weights.keys()]).map(batches =>
      batches
        .map(({ id, labelNumber }) => ({
          batchId: id,
          label: batchLabelNumberLabel(labelNumber),
          weightInGrams: weights.get(id) ?? 0,
        }))
        .sort((a, b) => a.label.localeCompare(b.label)),
    )

  /** What somebody deleted since can't be shown. The shipment leaves all the same. */
  const readKnownOrigin = (harvest: FarmHarvest): ResultAsync<BatchOrigin | undefined> =>
    readBatchOrigin(harvest).orElse(error => {
      capture(error, { section: 'load', shipmentId, farmHarvestId: harvest.id })
      // An ok with undefined keeps the combine below from failing as a whole over one harvest. The
      // filter after it takes the gap out.
      return ok(undefined)
    })

  const readOrigins = (batchIds: readonly BatchId[]): ResultAsync<BatchOrigin[]> =>
    em
      .findMany(FarmHarvest, { batchId: batchIds, status: FARM_HARVEST_STATUS_BATCH_ASSIGNED })
      .andThen(harvests => ResultAsync.combine([...harvests].sort(byOrderOf(batchIds)).map(readKnownOrigin)))
      .map(origins => origins.filter(origin => origin !== undefined))

  const readContents = (juteBags: readonly JuteBagListItem[]) =>
    getContentsOf(juteBags.flatMap(({ juteBag }) => juteBag ?? [])).andThen(contents => {
      const weights = readBatchWeights(contents.values())
      // Without a batch there is nothing to look up, so both queries are spared.
      if (weights.size === 0) return okAsync({ batches: [], origins: [] })
      return combineAsync(readBatchItems(weights), readOrigins([...weights.keys()])).map(([batches, origins]) => ({
        batches,
        origins,
      }))
    })

  return useLoader<ShipmentData | undefined>(
    {},
    {
      name: 'useShipmentData',
      initial: undefined,
      key: [shipmentId],
      read: () =>
        combineAsync(Shipment.loadById<Shipment>(shipmentId), loadItems({ shipmentId })).andThen(
          ([shipment, juteBags]) =>
            readContents(juteBags).map(contents => ({
              shipment,
              isPreparing: shipment.isPreparingWith(juteBags.length),
              juteBags,
              totalWeightInGrams: juteBags.reduce((total, item) => total + item.totalWeightInGrams, 0),
              ...contents,
            })),
        ),
    },
  )
}

/**
 * Origins follow the order in which the bags bring their batches, unlike the batch rows. With the
 * batch ids b7, b3, a harvest of b3 compared with one of b7 gives 1 - 0 = 1 and goes after it. Two
 * harvests of one batch give 0 and keep the order of the query.
 */
const byOrderOf =
  (batchIds: readonly BatchId[]) =>
  (a: FarmHarvest, b: FarmHarvest): number =>
    batchIds.indexOf(a.batchId ?? '') - batchIds.indexOf(b.batchId ?? '')
