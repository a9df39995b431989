import { ROUTES } from '@/app/core/routes'
import { BarrelsAtFarmerScreen } from '@/app/field/barrels-at-farmer/BarrelsAtFarmerScreen'
import { BarrelsInCarScreen } from '@/app/field/barrels-in-car/BarrelsInCarScreen'
import { FarmersScreen } from '@/app/field/farmers/FarmersScreen'
import { conceptRouter } from '@/app/grn/developer'
import { GrnPrintScreen } from '@/app/grn/print/GrnPrintScreen'
import { ScanGrnScreen } from '@/app/grn/scan/ScanGrnScreen'
import { FarmerViewGRNScreen } from '@/app/grn/view/FarmerViewGRNScreen'
import { nfcTagsRouter } from '@/app/nfc-tags'
import { SettingsScreen } from '../settings'
import { ChangePasswordScreen } from '../settings/change-password'
import type { Screens } from './RoleNavigation'

/** What every role can open. */
export const sharedScreens: Screens = {
  [ROUTES.FARMERS]: FarmersScreen,
  [ROUTES.BARRELS_AT_FARMER]: BarrelsAtFarmerScreen,
  [ROUTES.BARRELS_IN_CAR]: BarrelsInCarScreen,
  [ROUTES.SETTINGS]: SettingsScreen,
  [ROUTES.CHANGE_PASSWORD]: ChangePasswordScreen,
  [ROUTES.SCAN_GRN]: ScanGrnScreen,
  [ROUTES.VIEW_GRN]: FarmerViewGRNScreen,
  [ROUTES.GRN_PRINT]: GrnPrintScreen,
  ...nfcTagsRouter,
  ...conceptRouter,
}
