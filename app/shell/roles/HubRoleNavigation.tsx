import { ROUTES } from '@/app/core/routes'
import { HubHomeScreen } from '@/app/hub/home'
import { HubAnaerobicHarvestsScreen, HubReadyForBatchHarvestsScreen } from '@/app/hub/intake/fermentation'
import { HubQualityControlSelectHarvestScreen } from '@/app/hub/intake/quality-control'
import { RoleNavigation, type Screens } from './RoleNavigation'
import { sharedScreens } from './sharedScreens'

const screens: Screens = {
  [ROUTES.HUB_HOME]: HubHomeScreen,
  [ROUTES.HUB_QUALITY_CONTROL_SELECT]: HubQualityControlSelectHarvestScreen,
  [ROUTES.HUB_READY_FOR_BATCH_HARVESTS]: HubReadyForBatchHarvestsScreen,
  [ROUTES.HUB_ANAEROBIC_HARVESTS]: HubAnaerobicHarvestsScreen,
  ...sharedScreens,
}

/** Where hub operators and hub supervisors work. */
export function HubRoleNavigation() {
  return <RoleNavigation home={ROUTES.HUB_HOME} screens={screens} />
}
