import type { EntityReadonlyCollection } from '@/domain/kernel'
import type { Barrel } from './Barrel'
import { getFarmHarvestDryWeightEstimator } from './dryWeightEstimate'

/** Any class of barrel collections, in the form that TypeScript asks of a class to extend. */
// biome-ignore lint/suspicious/noExplicitAny: the constructors of the classes differ
type BarrelCollectionClass = new (...args: any[]) => EntityReadonlyCollection<Barrel>

/** Adds what the members of a barrel collection hold together, worked out from the members of the moment. */
export function withTotals<Base extends BarrelCollectionClass>(Base: Base) {
  return class extends Base {
    /** In litres. */
    getTotalHarvestVolume(): number {
      return this.reduce((total, { harvest }) => total + (harvest?.volumeInLiters ?? 0), 0)
    }

    /** What the barrels could hold, in litres. */
    getTotalBarrelsVolume(): number {
      return this.reduce((total, barrel) => total + barrel.getVolumeInLitres(), 0)
    }

    /** A harvest that has not been weighed yet adds nothing. */
    getTotalHarvestWetWeightInGrams(): number {
      return this.reduce((total, { harvest }) => total + (harvest?.weightInGrams ?? 0), 0)
    }

    getTotalHarvestDryWeightEstimationInGrams(estimator = getFarmHarvestDryWeightEstimator()): number {
      return this.reduce(
        (total, { harvest }) => total + estimator.estimateByVolumeInGrams(harvest?.volumeInLiters ?? 0),
        0,
      )
    }
  }
}
