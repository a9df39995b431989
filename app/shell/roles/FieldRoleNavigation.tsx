/*
 * Ties each route of the field role to the component that draws it and hands the table to
 * RoleNavigation, with ROUTES.HOME as the starting point. The table joins the role's own screens
 * with those from sharedScreens. It is built once when the module loads, so all the imported
 * screens load along with it.
 */
import { ROUTES } from '@/app/core/routes'
import { BarrelsOffsiteScreen } from '@/app/field/barrels-offsite/BarrelsOffsiteScreen'
import { DeliveredBarrelsScreen } from '@/app/field/delivered-barrels/DeliveredBarrelsScreen'
import { FacilityDeliverScreen } from '@/app/field/facility-deliver/FacilityDeliverScreen'
import { FacilityDeliverEmpty } from '@/app/field/facility-deliver-empty/FacilityDeliverEmpty'
import { FacilityDeliverFilled } from '@/app/field/facility-deliver-filled/FacilityDeliverFilled'
import { FacilityHomeScreen } from '@/app/field/facility-home/FacilityHomeScreen'
import { FacilityPickupScreen } from '@/app/field/facility-pickup/FacilityPickupScreen'
import { FarmerScreen } from '@/app/field/farmer/FarmerScreen'
import { FarmerDeliverScreen } from '@/app/field/farmer-deliver/FarmerDeliverScreen'
import { FarmerPickupScreen } from '@/app/field/farmer-pickup/FarmerPickupScreen'
import { FarmerPickupEmptyScreen } from '@/app/field/farmer-pickup-empty/FarmerPickupEmptyScreen'
import { FarmerPickupFilledPlotScreen } from '@/app/field/farmer-pickup-filled/FarmerPickupFilledPlotScreen'
import { FarmerPickupRejectedScreen } from '@/app/field/farmer-pickup-rejected/FarmerPickupRejectedScreen'
import { FarmerPickupSelectPlotScreen } from '@/app/field/farmer-pickup-select-plot/FarmerPickupSelectPlotScreen'
import { FieldHomeScreen } from '@/app/field/field-home/FieldHomeScreen'
import { VisitFarmerScreen } from '@/app/field/visit-farmer/VisitFarmerScreen'
import { FarmerFormGRNScreen } from '@/app/grn/form/FarmerFormGRNScreen'
import { GrnSignatureScreen } from '@/app/grn/signature/GrnSignatureScreen'
import { DriverHomeScreen } from '../driver-home/DriverHomeScreen'
import { RoleNavigation, type Screens } from './RoleNavigation'
import { sharedScreens } from './sharedScreens'

/**
 * Only routes in this table reach RoleNavigation, so a new field screen needs an entry here or in
 * sharedScreens. Route and component names don't always match: HOME opens DriverHomeScreen, while
 * FIELD_HOME is a route of its own. The shared screens are spread last, so for a route listed in
 * both places the shared component would win.
 */
const screens: Screens = {
  [ROUTES.HOME]: DriverHomeScreen,
  [ROUTES.FACILITY_HOME]: FacilityHomeScreen,
  [ROUTES.FACILITY_PICKUP]: FacilityPickupScreen,
  [ROUTES.FACILITY_DELIVER]: FacilityDeliverScreen,
  [ROUTES.FACILITY_DELIVER_FILLED]: FacilityDeliverFilled,
  [ROUTES.FACILITY_DELIVER_EMPTY]: FacilityDeliverEmpty,
  [ROUTES.FIELD_HOME]: FieldHomeScreen,
  [ROUTES.VISIT_FARMER]: VisitFarmerScreen,
  [ROUTES.FARMER]: FarmerScreen,
  [ROUTES.DELIVER_TO_FARMER]: FarmerDeliverScreen,
  [ROUTES.FARMER_PICKUP]: FarmerPickupScreen,
  [ROUTES.FARMER_PICKUP_EMPTY]: FarmerPickupEmptyScreen,
  [ROUTES.FARMER_PICKUP_REJECTED]: FarmerPickupRejectedScreen,
  [ROUTES.FARMER_PICKUP_SELECT_PLOT]: FarmerPickupSelectPlotScreen,
  [ROUTES.FARMER_PICKUP_FILLED_PLOT]: FarmerPickupFilledPlotScreen,
  [ROUTES.DELIVERED_BARRELS]: DeliveredBarrelsScreen,
  [ROUTES.BARRELS_OFFSITE]: BarrelsOffsiteScreen,
  [ROUTES.FORM_GRN]: FarmerFormGRNScreen,
  [ROUTES.GRN_SIGNATURE]: GrnSignatureScreen,
  ...sharedScreens,
}

/** Where drivers and field agents work. */
export function FieldRoleNavigation() {
  // The home route must also be a key of the table, as ROUTES.HOME is. The table lives outside the
  // component, so each render passes the same object.
  return <RoleNavigation home={ROUTES.HOME} screens={screens} />
}
