import type { EntityId, QueryOpts } from '@/domain/kernel'
import type { Barrel } from './Barrel'
import { AsyncBarrelCollection, BarrelCollection } from './BarrelCollection'
import { ofOneFarmHarvest } from './farmHarvestBarrels'

/** The barrels that hold the harvest of one farmer's plot. */
export class FarmHarvestBarrelCollection extends ofOneFarmHarvest(BarrelCollection) {
  constructor(farmerId: EntityId, plotId: EntityId, barrels?: readonly Barrel[]) {
    super(barrels)
    this.farmerId = farmerId
    this.plotId = plotId
  }

  /** Counts as loaded, also when it is empty. */
  static new(farmerId: EntityId, plotId: EntityId, barrels: readonly Barrel[] = [], options?: QueryOpts) {
    // biome-ignore lint/correctness/useHookAtTopLevel: no hook, and no React here
    return new FarmHarvestBarrelCollection(farmerId, plotId, barrels).useOpts(options)
  }
}

/** The scan list of barrels that are being filled at a farmer. */
export class FarmHarvestAsyncBarrelCollection extends ofOneFarmHarvest(AsyncBarrelCollection) {
  constructor(farmerId: EntityId, plotId: EntityId) {
    super()
    this.farmerId = farmerId
    this.plotId = plotId
  }

  static new(farmerId: EntityId, plotId: EntityId) {
    return new FarmHarvestAsyncBarrelCollection(farmerId, plotId)
  }
}
