import { ROUTES } from '@/app/core/routes'
import { SettingsScreen } from '../settings'
import { ChangePasswordScreen } from '../settings/change-password'
import type { Screens } from './RoleNavigation'

/** What every role can open. */
export const sharedScreens: Screens = {
  [ROUTES.SETTINGS]: SettingsScreen,
  [ROUTES.CHANGE_PASSWORD]: ChangePasswordScreen,
}
