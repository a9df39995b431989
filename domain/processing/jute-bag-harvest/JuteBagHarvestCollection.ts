import { EntityCollection, type EventContext, type ResultAsync } from '@/domain/kernel'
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

  discardAll(context?: EventContext): ResultAsync<void> {
    return this.eachAsync(share => share.discard(context)).map(() => undefined)
  }

  /** Not for a collection in which nothing is left. */
  areAllWeighed(): boolean {
    const kept = this.findKept()
    return kept.length > 0 && kept.every(share => share.isWeighed())
  }

  /** Without what was discarded. */
  calcTotalDryWeightInGrams(): number {
    return this.findKept().reduce((total, { weightInGrams = 0 }) => total + weightInGrams, 0)
  }

  private findKept(): JuteBagHarvest[] {
    return this.find(share => !share.isDiscarded())
  }
}
