import { combineAsync, type EntityQuery, entityManager, type QueryOpts, type ResultAsync, uniq } from '@/domain/kernel'
import type { Batch } from '../batch/Batch'
import type { JuteBag } from '../jute-bag/JuteBag'
import { E_JUTE_BAG, JUTE_BAG_STATUS_DISCARDED } from '../jute-bag/vocabulary'
import type { JuteBagHarvest } from './JuteBagHarvest'
import { E_JUTE_BAG_HARVEST } from './vocabulary'

// A share and its bag are recorded apart. When somebody else has sealed, mended or filled the bag meanwhile, the server
// refuses the bag's part and keeps the share's. So only the bag tells what is in it.

/** Of the shares that were meant for bags, those that lie in this one. */
export function sharesInBag(
  { id, batchIds, totalWeightInGrams = 0 }: Pick<JuteBag, 'id' | 'batchIds' | 'totalWeightInGrams'>,
  shares: readonly JuteBagHarvest[],
): JuteBagHarvest[] {
  const meant = shares.filter(({ juteBagId }) => juteBagId === id).sort((a, b) => (a.id < b.id ? -1 : 1))
  const claims = batchIds.map(batchId => meant.filter(share => share.batchId === batchId))
  const known = claims.flatMap(claim => (claim.length === 1 ? claim : []))
  const rest = totalWeightInGrams - weightOf(known)
  // Two people have put the same batch in, and the bag took one of the shares: that with which it was sealed.
  return claims.flatMap(claim => claim.find(({ weightInGrams }) => weightInGrams === rest) ?? claim[0] ?? [])
}

/** The shares of a batch that count: those in bags which nobody has thrown away. */
export function findSharesOfBatch(batch: Batch, options?: QueryOpts): ResultAsync<JuteBagHarvest[]> {
  const context = batch.getFullEntityIdContext()
  const findShares = (query: EntityQuery<JuteBagHarvest>) =>
    entityManager().findMany<JuteBagHarvest>(E_JUTE_BAG_HARVEST, query, context, options)
  return findShares({ batchId: batch.id }).andThen(ofBatch => {
    const juteBagIds = uniq(ofBatch.map(({ juteBagId }) => juteBagId))
    return combineAsync(
      entityManager().findMany<JuteBag>(E_JUTE_BAG, juteBagIds, context, options),
      findShares({ juteBagId: juteBagIds }),
    ).map(([juteBags, shares]) =>
      juteBags
        .filter(({ status }) => status !== JUTE_BAG_STATUS_DISCARDED)
        .flatMap(juteBag => sharesInBag(juteBag, shares))
        .filter(share => share.batchId === batch.id),
    )
  })
}

const weightOf = (shares: readonly JuteBagHarvest[]) =>
  shares.reduce((total, { weightInGrams = 0 }) => total + weightInGrams, 0)
