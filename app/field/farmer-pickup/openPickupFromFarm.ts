import { navigate, ROUTES, type RouteParams } from '@/app/core/routes'

/** What happens to the cocoa that a farm has put into barrels. */
export type PickupOfHarvest = RouteParams[typeof ROUTES.FARMER_PICKUP_SELECT_PLOT]['which']

const routes = { filled: ROUTES.FARMER_PICKUP_FILLED_PLOT, rejected: ROUTES.FARMER_PICKUP_REJECTED } as const

export const openPickupFromFarm = (
  which: PickupOfHarvest,
  farm: RouteParams[typeof ROUTES.FARMER_PICKUP_REJECTED],
): void => navigate(routes[which], farm)
