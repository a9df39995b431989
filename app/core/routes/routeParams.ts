/*
 * Ties each route name to the parameters its screen takes, for the compiler alone: nothing here
 * checks a value at run time. `Given` lists the screens that need something, and `RouteParams`
 * widens that to every route. `navigate` and `useRouteParams` draw their types from it.
 */
import type { EntityId, EntityTagType } from '@/domain/kernel'
import { ROUTES, type RouteName } from './routes'

type Farmer = { farmerId: string }
type FarmHarvest = { farmHarvestId: string }
type Batch = { batchId: string }

/** What a screen is opened with. A screen that isn't listed takes nothing. */
type Given = {
  [ROUTES.FARMER]: Farmer
  [ROUTES.FORM_GRN]: Farmer
  [ROUTES.VIEW_GRN]: Farmer & { grnId?: string }
  [ROUTES.GRN_SIGNATURE]: Farmer & { pricePerDryKg: number }
  [ROUTES.GRN_PRINT]: Farmer & { pricePerDryKg: number; signature: string; grnId?: string }
  [ROUTES.BARRELS_AT_FARMER]: Farmer
  [ROUTES.DELIVER_TO_FARMER]: Farmer
  [ROUTES.FARMER_PICKUP]: Farmer
  [ROUTES.FARMER_PICKUP_EMPTY]: Farmer
  [ROUTES.FARMER_PICKUP_REJECTED]: Farmer & { farmId: string }
  [ROUTES.FARMER_PICKUP_SELECT_PLOT]: Farmer & { which: 'filled' | 'rejected' }
  [ROUTES.FARMER_PICKUP_FILLED_PLOT]: Farmer & { farmId: string }
  [ROUTES.BARRELS_IN_CAR]: { isOnline: boolean; userId?: string }
  [ROUTES.DELIVERED_BARRELS]: { isOnline: boolean }

  [ROUTES.NFC_WRITE_TAG]: { tagType: EntityTagType; entityId: EntityId }

  [ROUTES.HUB_CHECK_IN_EMPTY]: { which: 'empty' | 'dirty' }
  [ROUTES.HUB_CHECK_IN_FILLED]: FarmHarvest
  [ROUTES.HUB_ESCALATION_RESOLVE]: FarmHarvest
  [ROUTES.HUB_HARVEST_QUALITY_CONTROL]: FarmHarvest
  [ROUTES.HUB_BATCH_PROGRESS]: Batch
  [ROUTES.HUB_BATCH_DETAILS]: Batch
  [ROUTES.HUB_SHIPMENT_PROGRESS]: { shipmentId: string }
}

/**
 * A route missing from `Given` gets undefined, and that lets `navigate` be called with the name
 * alone. For a listed one, such as `ROUTES.FARMER`, the compiler demands the parameters.
 */
export type RouteParams = { [Name in RouteName]: Name extends keyof Given ? Given[Name] : undefined }

/**
 * React Navigation types its own hooks by this global interface, so they know the same routes
 * without a type argument.
 */
declare global {
  namespace ReactNavigation {
    interface RootParamList extends RouteParams {}
  }
}
