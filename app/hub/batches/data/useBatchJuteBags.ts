import { type BatchJuteBag, isJuteBagClosed, readJuteBagLocation, useSdkJuteBags } from '@/app/components/jute-bags'
import { useLoader } from '@/app/frame/queries'
import { combineAsync, type ResultAsync, uniq } from '@/domain/kernel'
import { type BatchId, JUTE_BAG_STATUS_DISCARDED, type JuteBag, JuteBagHarvestCollection } from '@/domain/processing'

const NOTHING = new JuteBagHarvestCollection()

/** The bag as the batch sees it, with all that is in it. */
const readBatchJuteBag = (juteBag: JuteBag, inBag: JuteBagHarvestCollection, batchId: BatchId) =>
  readJuteBagLocation(juteBag).map(
    (location): BatchJuteBag => ({
      juteBag,
      location,
      harvests: inBag.exportArray(),
      isClosed: isJuteBagClosed(juteBag),
      isDiscarded: juteBag.status === JUTE_BAG_STATUS_DISCARDED,
      isWeighed: inBag.areAllWeighed(),
      totalWeightInGrams: inBag.calcTotalDryWeightInGrams(),
      thisBatchWeightInGrams: inBag.filter(share => share.batchId === batchId).calcTotalDryWeightInGrams(),
    }),
  )

/** Reads every bag in which something of a batch is, as stored now. */
export const useBatchJuteBagsLoader = () => {
  const { getJuteBagHarvestsByBatchId, getJuteBagHarvestsByJuteBagIds, getJuteBagsByIds } = useSdkJuteBags()

  return (batchId: BatchId): ResultAsync<BatchJuteBag[]> =>
    getJuteBagHarvestsByBatchId(batchId).andThen(ofBatch => {
      const juteBagIds = uniq(ofBatch.map(({ juteBagId }) => juteBagId))
      return combineAsync(getJuteBagsByIds(juteBagIds), getJuteBagHarvestsByJuteBagIds(juteBagIds)).andThen(
        ([juteBags, harvests]) => {
          const harvestsOf = new JuteBagHarvestCollection(harvests).groupBy(({ juteBagId }) => juteBagId)
          return combineAsync(...juteBags.map(bag => readBatchJuteBag(bag, harvestsOf[bag.id] ?? NOTHING, batchId)))
        },
      )
    })
}

type JuteBagsOptions = { batchId: BatchId; runWhen: boolean; key?: readonly unknown[] }

/** The bags of a batch on a screen. A load that fails leaves the last ones there. */
export const useBatchJuteBags = ({ batchId, runWhen, key = [] }: JuteBagsOptions) => {
  const readJuteBags = useBatchJuteBagsLoader()
  const { result: juteBags, error } = useLoader<readonly BatchJuteBag[]>(
    { runWhen },
    { name: 'useBatchJuteBags', initial: [], key: [batchId, ...key], read: () => readJuteBags(batchId) },
  )
  return { juteBags, isError: error !== undefined }
}
