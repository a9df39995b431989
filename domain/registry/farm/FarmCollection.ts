/*
 * Keeps a set of farms that is searched in memory.
 */
import { EntityCollection, type Result } from '@/domain/kernel'
import type { PlotId } from '../plot/vocabulary'
import type { Farm } from './Farm'
import { E_FARM } from './vocabulary'

export class FarmCollection extends EntityCollection<Farm> {
  constructor(farms?: Farm[]) {
    super(E_FARM, farms)
  }

  /**
   * Gives an error result if no farm matches, which Farmer.registerFarm reads as a free plot.
   */
  findByPlotId(plotId: PlotId): Result<Farm> {
    return this.findOne(farm => farm.plotId === plotId)
  }
}
