import { EntityConflict } from '@/domain/kernel'
import { E_PLOT, type PlotId } from './vocabulary'

/** Names the plot that holds the legacy id already. */
export class PlotEntityConflict extends EntityConflict {
  constructor(existingPlotId: PlotId, message: string) {
    super(E_PLOT, existingPlotId, message)
  }
}
