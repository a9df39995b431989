import type { BatchId, JuteBagHarvestCollection } from '@/domain/processing'

/** What each batch gave to the jute bags, in the order in which the bags bring them. */
export const readBatchWeights = (contents: Iterable<JuteBagHarvestCollection>): Map<BatchId, number> => {
  const weights = new Map<BatchId, number>()
  for (const { batchId, weightInGrams = 0 } of [...contents].flatMap(inBag => inBag.exportArray())) {
    weights.set(batchId, (weights.get(batchId) ?? 0) + weightInGrams)
  }
  return weights
}
