import type { JuteBagListItem } from '@/app/components/jute-bags'
import { type BatchId, type JuteBagHarvest, JuteBagHarvestCollection } from '@/domain/processing'

/** What each batch gave to the jute bags, in the order in which the bags bring them. */
export const readBatchWeights = (
  juteBags: readonly Pick<JuteBagListItem, 'juteBagId'>[],
  shares: readonly JuteBagHarvest[],
): Map<BatchId, number> => {
  const sharesOf = new JuteBagHarvestCollection(shares).groupBy(({ juteBagId }) => juteBagId)
  const weights = new Map<BatchId, number>()
  for (const { juteBagId } of juteBags) {
    for (const { batchId, weightInGrams = 0 } of sharesOf[juteBagId]?.find(share => !share.isDiscarded()) ?? []) {
      weights.set(batchId, (weights.get(batchId) ?? 0) + weightInGrams)
    }
  }
  return weights
}
