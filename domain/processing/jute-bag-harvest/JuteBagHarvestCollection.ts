import { type Entity, EntityCollection, type EventContext, type QueryOpts, type ResultAsync } from '@/domain/kernel'
import type { JuteBagHarvest } from './JuteBagHarvest'
import { E_JUTE_BAG_HARVEST } from './vocabulary'

/** The shares in one bag, or those of one batch. */
export class JuteBagHarvestCollection extends EntityCollection<JuteBagHarvest> {
  constructor(shares?: readonly JuteBagHarvest[]) {
    super(E_JUTE_BAG_HARVEST, shares)
  }

  override readonly(): this {
    return this
  }

  /** Once. What the bags hold is told by their batch, or by the bag. */
  loadOnce(
    owner: Entity,
    find: (options?: QueryOpts) => ResultAsync<JuteBagHarvest[]>,
    options?: QueryOpts,
  ): ResultAsync<this> {
    // biome-ignore lint/correctness/useHookAtTopLevel: no hook, and no React here
    const { opts } = this.useOpts(owner.getRelQueryOpts(options))
    return this.loadIfNotLoadedWith(() => find(opts).andThen(found => this.importLoaded(found)))
  }

  discardAll(context?: EventContext): ResultAsync<void> {
    return this.eachAsync(share => share.discard(context)).map(() => undefined)
  }

  /** Not for a collection in which nothing is. */
  areAllWeighed(): boolean {
    return this.length > 0 && this.exportArray().every(share => share.isWeighed())
  }

  /** A share that is not weighed yet adds nothing. */
  calcTotalDryWeightInGrams(): number {
    return this.reduce((total, { weightInGrams = 0 }) => total + weightInGrams, 0)
  }
}
