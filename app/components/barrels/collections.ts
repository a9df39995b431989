import {
  type AsyncBarrelCollection,
  BARREL_TYPE_SMALL,
  type Barrel,
  BarrelCollection,
  type BarrelType,
} from '@/domain/collection'
import { WhichVolume, WhichWeight } from './measures'

/** Any list of barrels: that of a scan list, or one made from an array. */
export type Barrels = AsyncBarrelCollection | BarrelCollection

export const BarrelsGroupByVolume = { Small: 'small', Standard: 'standard' } as const
export type BarrelsGroupByVolume = (typeof BarrelsGroupByVolume)[keyof typeof BarrelsGroupByVolume]

export const getGroupByType = (type: BarrelType): BarrelsGroupByVolume =>
  type === BARREL_TYPE_SMALL ? BarrelsGroupByVolume.Small : BarrelsGroupByVolume.Standard

/** Both sizes, the small one first, also when there are none of it. */
export const groupByVolume = (barrels: Barrels): Record<BarrelsGroupByVolume, BarrelCollection> => {
  const ofGroup = (group: BarrelsGroupByVolume) =>
    new BarrelCollection(barrels.find(({ barrelType }) => getGroupByType(barrelType) === group))
  return { small: ofGroup(BarrelsGroupByVolume.Small), standard: ofGroup(BarrelsGroupByVolume.Standard) }
}

export const calculateVolumeTotalLitres = (barrels: Barrels, which: WhichVolume): number =>
  which === WhichVolume.Barrel ? barrels.getTotalBarrelsVolume() : barrels.getTotalHarvestVolume()

export const calculateWeightTotalGrams = (barrels: Barrels, which: WhichWeight): number =>
  which === WhichWeight.Dry
    ? barrels.getTotalHarvestDryWeightEstimationInGrams()
    : barrels.getTotalHarvestWetWeightInGrams()

export const calculateWeightTotalKg = (barrels: Barrels, which: WhichWeight): number =>
  calculateWeightTotalGrams(barrels, which) / 1000

/** The newest first, without the one that is shown apart. */
export const toBarrelScanList = (barrels: Barrels, shown?: Barrel): Barrel[] =>
  barrels.find(({ id }) => id !== shown?.id).reverse()
