/*
 * Ties each route of the hub role to its screen, from taking in barrels through quality control
 * and batches to shipments, and hands the table to RoleNavigation with ROUTES.HUB_HOME as the
 * starting point. Screens from sharedScreens are joined to the role's own. The table is built once
 * when the module loads and doesn't change afterwards.
 */
import { ROUTES } from '@/app/core/routes'
import { BatchDetailsScreen } from '@/app/hub/batches/details/BatchDetailsScreen'
import { DryingTablesScreen } from '@/app/hub/batches/equipment/DryingTablesScreen'
import { TumblersScreen } from '@/app/hub/batches/equipment/TumblersScreen'
import { NewBatchScreen } from '@/app/hub/batches/new-batch/NewBatchScreen'
import { BatchProgressScreen } from '@/app/hub/batches/progress/BatchProgressScreen'
import { HubHomeScreen } from '@/app/hub/home/HubHomeScreen'
import { HubCheckInScreen } from '@/app/hub/intake/check-in/HubCheckInScreen'
import { HubCheckInEmptyScreen } from '@/app/hub/intake/check-in-empty/HubCheckInEmptyScreen'
import { HubCheckInFilledScreen } from '@/app/hub/intake/check-in-filled/HubCheckInFilledScreen'
import { HubCheckInFilledSelectHarvestScreen } from '@/app/hub/intake/check-in-filled/HubCheckInFilledSelectHarvestScreen'
import { HubCleanDirtyBarrelsScreen } from '@/app/hub/intake/dirty-barrels/HubCleanDirtyBarrelsScreen'
import { HubDirtyBarrelsScreen } from '@/app/hub/intake/dirty-barrels/HubDirtyBarrelsScreen'
import { HubEscalationResolveScreen } from '@/app/hub/intake/escalations/HubEscalationResolveScreen'
import { HubEscalationScreen } from '@/app/hub/intake/escalations/HubEscalationScreen'
import { HubAnaerobicHarvestsScreen } from '@/app/hub/intake/fermentation/HubAnaerobicHarvestsScreen'
import { HubReadyForBatchHarvestsScreen } from '@/app/hub/intake/fermentation/HubReadyForBatchHarvestsScreen'
import { HubHarvestQualityControlScreen } from '@/app/hub/intake/quality-control/HubHarvestQualityControlScreen'
import { HubQualityControlSelectHarvestScreen } from '@/app/hub/intake/quality-control/HubQualityControlSelectHarvestScreen'
import { NewShipmentScreen } from '@/app/hub/storage/new-shipment/NewShipmentScreen'
import { ShipmentProgressScreen } from '@/app/hub/storage/shipment-progress/ShipmentProgressScreen'
import { RoleNavigation, type Screens } from './RoleNavigation'
import { sharedScreens } from './sharedScreens'

/**
 * Three of these routes also choose the simulated barrels in surroundings.web.ts:
 * HUB_CHECK_IN_EMPTY, HUB_CLEAN_DIRTY_BARRELS and HUB_NEW_BATCH. Moving one of these screens to
 * another route would give it the available barrels there, unless its parameters name a farmer or
 * a harvest. As the shared screens are spread last, they would replace an entry above that has the
 * same route.
 */
const screens: Screens = {
  [ROUTES.HUB_HOME]: HubHomeScreen,
  [ROUTES.HUB_CHECK_IN]: HubCheckInScreen,
  [ROUTES.HUB_CHECK_IN_EMPTY]: HubCheckInEmptyScreen,
  [ROUTES.HUB_CHECK_IN_FILLED_SELECT]: HubCheckInFilledSelectHarvestScreen,
  [ROUTES.HUB_CHECK_IN_FILLED]: HubCheckInFilledScreen,
  [ROUTES.HUB_DIRTY_BARRELS]: HubDirtyBarrelsScreen,
  [ROUTES.HUB_CLEAN_DIRTY_BARRELS]: HubCleanDirtyBarrelsScreen,
  [ROUTES.HUB_QUALITY_CONTROL_SELECT]: HubQualityControlSelectHarvestScreen,
  [ROUTES.HUB_HARVEST_QUALITY_CONTROL]: HubHarvestQualityControlScreen,
  [ROUTES.HUB_ESCALATION]: HubEscalationScreen,
  [ROUTES.HUB_ESCALATION_RESOLVE]: HubEscalationResolveScreen,
  [ROUTES.HUB_READY_FOR_BATCH_HARVESTS]: HubReadyForBatchHarvestsScreen,
  [ROUTES.HUB_ANAEROBIC_HARVESTS]: HubAnaerobicHarvestsScreen,
  [ROUTES.HUB_BATCH_PROGRESS]: BatchProgressScreen,
  [ROUTES.HUB_BATCH_DETAILS]: BatchDetailsScreen,
  [ROUTES.HUB_TUMBLERS]: TumblersScreen,
  [ROUTES.HUB_DRYING_TABLES]: DryingTablesScreen,
  [ROUTES.HUB_NEW_BATCH]: NewBatchScreen,
  [ROUTES.HUB_SHIPMENT_PROGRESS]: ShipmentProgressScreen,
  [ROUTES.HUB_NEW_SHIPMENT]: NewShipmentScreen,
  ...sharedScreens,
}

/** Where hub operators and hub supervisors work. */
export function HubRoleNavigation() {
  // The home route differs from the field role's, so code that leads to ROUTES.HOME doesn't name
  // this role's start. HUB_HOME has to remain a key of the table.
  return <RoleNavigation home={ROUTES.HUB_HOME} screens={screens} />
}
