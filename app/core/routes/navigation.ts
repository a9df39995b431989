import { CommonActions, createNavigationContainerRef, type RouteProp, useRoute } from '@react-navigation/native'
import type { RouteParams } from './routeParams'
import type { RouteName } from './routes'

/** Bound by the navigator of the active role. Nothing is bound while nobody works. */
export const navigationRef = createNavigationContainerRef<RouteParams>()

type Parameters<Name extends RouteName> = undefined extends RouteParams[Name]
  ? [params?: RouteParams[Name]]
  : [params: RouteParams[Name]]

/**
 * Opens a screen from anywhere, also from outside the screens. A screen that is already open further down is gone back
 * to, so that there is never a second home. Without a navigator it does nothing.
 */
export function navigate<Name extends RouteName>(name: Name, ...[params]: Parameters<Name>): void {
  if (navigationRef.isReady()) navigationRef.dispatch(CommonActions.navigate(name, params, { pop: true }))
}

/** Whether the active role has the screen. While its navigator is not yet mounted, it is taken to have it. */
export const hasScreen = (name: RouteName): boolean =>
  !navigationRef.isReady() || navigationRef.getRootState()?.routeNames.includes(name) === true

/** What the screen was opened with, by the name of its route. */
export const useRouteParams = <Name extends RouteName>(_name: Name): RouteParams[Name] =>
  useRoute<RouteProp<RouteParams, Name>>().params as RouteParams[Name]
