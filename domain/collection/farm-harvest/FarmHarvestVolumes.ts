import { type BarrelType, BarrelTypes, barrelTypeVolume } from '../barrel/barrelType'

/**
 * How many barrels held how much. A volume that a barrel type holds when full counts as a full barrel of that type,
 * whatever barrel it was in: the farmer is paid for litres.
 */
export class FarmHarvestVolumes {
  /** Barrels by their litres, in the order in which each volume first appeared. */
  readonly counts = new Map<number, number>()
  readonly barrelTypeVolumes = new Set(BarrelTypes.map(barrelTypeVolume))
  totalVolume = 0

  get total(): number {
    return this.totalVolume
  }

  addHarvest(litres: number) {
    this.counts.set(litres, (this.counts.get(litres) ?? 0) + 1)
    this.totalVolume += litres
  }

  getCountOfBarrelsByType(type: BarrelType): number {
    return this.counts.get(barrelTypeVolume(type)) ?? 0
  }

  getTotalByBarrelType(type: BarrelType): number {
    return this.getCountOfBarrelsByType(type) * barrelTypeVolume(type)
  }

  getVolumesPartiallyFilled(): { volume: number; count: number }[] {
    return [...this.counts]
      .filter(([volume]) => !this.barrelTypeVolumes.has(volume))
      .map(([volume, count]) => ({ volume, count }))
  }

  getCountOfBarrelsPartiallyFilled(): number {
    return this.getVolumesPartiallyFilled().reduce((total, { count }) => total + count, 0)
  }

  getTotalPartiallyFilled(): number {
    return this.getVolumesPartiallyFilled().reduce((total, { volume, count }) => total + volume * count, 0)
  }
}
