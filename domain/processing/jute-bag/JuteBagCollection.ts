import { EntityCollection } from '@/domain/kernel'
import type { JuteBag } from './JuteBag'
import { E_JUTE_BAG } from './vocabulary'

export class JuteBagCollection extends EntityCollection<JuteBag> {
  constructor(juteBags?: readonly JuteBag[]) {
    super(E_JUTE_BAG, juteBags)
  }

  override readonly(): this {
    return this
  }

  /** As the bags were sealed; an open one adds nothing. */
  getTotalWeightInGrams(): number {
    return this.reduce((total, { totalWeightInGrams = 0 }) => total + totalWeightInGrams, 0)
  }
}
