/*
 * Picks the builder that groups a view's barrels into sources. The contents are looked at first
 * and the context second, as the same screen groups filled and empty barrels differently. The
 * barrels aren't filtered by contentsStatus, so the caller passes those that belong to the view.
 */
import type { FacilityUsers } from '@/client'
import { BARREL_CONTENTS_STATUS_FILLED, type Barrel, type BarrelContentsStatus } from '@/domain/collection'
import type { ResultAsync } from '@/domain/kernel'
import {
  buildEmptySourceSetsAtFarmer,
  buildEmptySourceSetsDeliveredOnTrip,
  buildEmptySourceSetsInCar,
} from './emptySources'
import { buildFilledSourceSetsByGrn, buildFilledSourceSetsByOrigin } from './filledSources'
import { type BarrelSourceSet, BarrelsSourceContext } from './vocabulary'

/** Finds out where the barrels of one view come from, in the way that matters to the list. */
export const buildSourceSets = (
  barrels: readonly Barrel[],
  contentsStatus: BarrelContentsStatus,
  context: BarrelsSourceContext,
  findUsers: () => ResultAsync<FacilityUsers>,
): ResultAsync<BarrelSourceSet> => {
  if (contentsStatus === BARREL_CONTENTS_STATUS_FILLED) {
    if (context === BarrelsSourceContext.BarrelsToCheckIn) return buildFilledSourceSetsByOrigin(barrels)
    if (context === BarrelsSourceContext.BarrelsInFermentation) return buildFilledSourceSetsByOrigin(barrels, true)
    // Filled barrels in any other context end up here, those in the car included.
    return buildFilledSourceSetsByGrn(barrels)
  }
  // The one branch that needs the users, hence a function: the others never run that query.
  if (context === BarrelsSourceContext.BarrelsAtFarmer) return buildEmptySourceSetsAtFarmer(barrels, findUsers)
  if (context === BarrelsSourceContext.BarrelsInCar) return buildEmptySourceSetsInCar(barrels, contentsStatus)
  return buildEmptySourceSetsDeliveredOnTrip(barrels)
}
