import { ROUTES } from '@/app/core/routes'
import { HubHomeScreen } from '@/app/hub/home'
import { RoleNavigation, type Screens } from './RoleNavigation'
import { sharedScreens } from './sharedScreens'

const screens: Screens = {
  [ROUTES.HUB_HOME]: HubHomeScreen,
  ...sharedScreens,
}

/** Where hub operators and hub supervisors work. */
export function HubRoleNavigation() {
  return <RoleNavigation home={ROUTES.HUB_HOME} screens={screens} />
}
