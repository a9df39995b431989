/*
 * Fixes the known barrel types and keeps their names, capacity and empty weight in one table,
 * which the lookup functions and the volume check read. The union type is derived from the list
 * and the table must have a row for each member, so a type added to the list does not compile
 * until it is described.
 */
import { err, OutOfRange, ok, type Result } from '@/domain/kernel'

export const BARREL_TYPE_STANDARD = 'standard'
export const BARREL_TYPE_STANDARD2 = 'standard2'
export const BARREL_TYPE_SMALL = 'small'
export const BarrelTypes = [BARREL_TYPE_STANDARD, BARREL_TYPE_STANDARD2, BARREL_TYPE_SMALL] as const
export type BarrelType = (typeof BarrelTypes)[number]

interface BarrelTypeProps {
  typeName: string
  typeSubname?: string
  /** In litres. */
  volume: number
  tareWeightInGrams: number
}

export const BarrelTypesProps: Record<BarrelType, BarrelTypeProps> = {
  [BARREL_TYPE_STANDARD]: { typeName: 'STD', typeSubname: 'old', volume: 50, tareWeightInGrams: 2750 },
  [BARREL_TYPE_STANDARD2]: { typeName: 'STD', typeSubname: 'new', volume: 50, tareWeightInGrams: 2500 },
  [BARREL_TYPE_SMALL]: { typeName: 'SML', volume: 25, tareWeightInGrams: 1500 },
}

export const barrelTypeProps = (type: BarrelType) => BarrelTypesProps[type]
export const barrelTypeName = (type: BarrelType) => BarrelTypesProps[type].typeName
export const barrelTypeSubname = (type: BarrelType) => BarrelTypesProps[type].typeSubname
export const barrelTypeVolume = (type: BarrelType) => BarrelTypesProps[type].volume
export const barrelTypeTareWeightInGrams = (type: BarrelType) => BarrelTypesProps[type].tareWeightInGrams

/** The volume itself when a barrel of the type can hold it; without a volume, that of a full barrel. */
export function ensureBarrelTypeVolumeIsInRange(type: BarrelType, volumeInLiters?: number): Result<number, OutOfRange> {
  const capacity = barrelTypeVolume(type)
  // Only a missing volume becomes the capacity; 0 stays 0 and is refused. For the small type, no
  // volume gives 25, 25 passes, and 25.5 is out of range.
  const volume = volumeInLiters ?? capacity
  if (volume > 0 && volume <= capacity) return ok(volume)
  return err(new OutOfRange(volume, 0, capacity, 'Barrel harvest volume'))
}
