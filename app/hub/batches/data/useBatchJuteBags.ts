import { type BatchJuteBag, isJuteBagClosed, readJuteBagLocation, useSdkJuteBags } from '@/app/components/jute-bags'
import { useLoader } from '@/app/frame/queries'
import { combineAsync, type ResultAsync, uniq } from '@/domain/kernel'
import { type BatchId, JUTE_BAG_STATUS_DISCARDED, type JuteBag, JuteBagHarvestCollection } from '@/domain/processing'

const NOTHING = new JuteBagHarvestCollection()

/** The bag as the batch sees it, with all that is in it. */
const readBatchJuteBag = (juteBag: JuteBag, inBag: JuteBagHarvestCollection, batchId: BatchId) =>
  readJuteBagLocation(juteBag).map((location): BatchJuteBag => {
    const isDiscarded = juteBag.status === JUTE_BAG_STATUS_DISCARDED
    const kept = isDiscarded ? NOTHING : inBag
    return {
      juteBag,
      location,
      harvests: inBag.exportArray(),
      isClosed: isJuteBagClosed(juteBag),
      isDiscarded,
      isWeighed: kept.areAllWeighed(),
      totalWeightInGrams: kept.calcTotalDryWeightInGrams(),
      thisBatchWeightInGrams: kept.filter(share => share.batchId === batchId).calcTotalDryWeightInGrams(),
    }
  })

/** Reads every bag in which something of a batch is, as stored now. */
export const useBatchJuteBagsLoader = () => {
  const { getJuteBagHarvestsByBatchId, getJuteBagsByIds, getContentsOf } = useSdkJuteBags()

  return (batchId: BatchId): ResultAsync<BatchJuteBag[]> =>
    getJuteBagHarvestsByBatchId(batchId)
      .andThen(ofBatch => getJuteBagsByIds(uniq(ofBatch.map(({ juteBagId }) => juteBagId))))
      // A bag that somebody closed meanwhile did not take the share that was meant for it.
      .map(juteBags => juteBags.filter(juteBag => juteBag.hasHarvestFromBatch(batchId)))
      .andThen(juteBags =>
        getContentsOf(juteBags).andThen(contents =>
          combineAsync(...juteBags.map(bag => readBatchJuteBag(bag, contents.get(bag.id) ?? NOTHING, batchId))),
        ),
      )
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
