import { AsyncEntityCollection, EntityCollection } from '@/domain/kernel'
import type { Barrel } from './Barrel'
import { withTotals } from './barrelTotals'
import { E_BARREL } from './ids'

export class BarrelCollection extends withTotals(EntityCollection<Barrel>) {
  constructor(barrels?: readonly Barrel[]) {
    super(E_BARREL, barrels)
  }

  override readonly(): this {
    return this
  }
}

/** The barrels of a scan list: one that the server refuses to lock never joins it. */
export class AsyncBarrelCollection extends withTotals(AsyncEntityCollection<Barrel>) {
  constructor() {
    super(E_BARREL)
  }

  override readonly(): BarrelCollection {
    return new BarrelCollection(this.exportArray())
  }
}
