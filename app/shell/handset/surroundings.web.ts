/*
 * Keeps the simulated surroundings in step with navigation. Whenever the navigation state changes,
 * the current route's name and parameters become a query for barrels, which replaces the previous
 * one in the simulated handset.
 */
import { navigationRef, ROUTES } from '@/app/core/routes'
import { simulatedHandset } from '@/app/platform/simulated/handset'
import type { LabelledQuery } from '@/app/platform/simulated/tagTray'
import {
  BARREL_LOCATION_STATUS_AVAILABLE,
  BARREL_LOCATION_STATUS_AWAITING_CHECKIN,
  BARREL_LOCATION_STATUS_AWAITING_CLEANING,
  BARREL_LOCATION_STATUS_AWAITING_FERMENTATION,
  type BarrelContentsStatus,
  BarrelLocation,
} from '@/domain/collection'

type Opened = { farmerId?: string; farmHarvestId?: string; which?: BarrelContentsStatus }

/** Whoever has opened a farmer stands there, among the farmer's barrels, and so on. */
const barrelsAround = (screen?: string, { farmerId, farmHarvestId, which }: Opened = {}): LabelledQuery => {
  // The parameters outrank the screen: a route with a farmerId gives that farmer's barrels
  // whatever its name, then farmHarvestId is tried, and only then the name.
  if (farmerId) return { location: BarrelLocation.farmer(farmerId) }
  if (farmHarvestId) return { farmHarvestId }
  switch (screen) {
    case ROUTES.HUB_CHECK_IN_EMPTY:
      return { locationStatus: BARREL_LOCATION_STATUS_AWAITING_CHECKIN, contentsStatus: which }
    case ROUTES.HUB_CLEAN_DIRTY_BARRELS:
      return { locationStatus: BARREL_LOCATION_STATUS_AWAITING_CLEANING }
    case ROUTES.HUB_NEW_BATCH:
      // What has fermented longest lies on top.
      return { locationStatus: BARREL_LOCATION_STATUS_AWAITING_FERMENTATION, $orderBy: ['pickedUpAt.datetime'] }
    default:
      return { locationStatus: BARREL_LOCATION_STATUS_AVAILABLE }
  }
}

navigationRef.addListener('state', () => {
  // Without a current route both values are undefined, so the default parameter of barrelsAround
  // steps in and the query falls to the available barrels.
  const { name, params } = navigationRef.getCurrentRoute() ?? {}
  simulatedHandset.surroundings.set(barrelsAround(name, params as Opened))
})
