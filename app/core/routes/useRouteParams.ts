import { type RouteProp, useRoute } from '@react-navigation/native'
import type { RouteParams } from './routeParams'
import type { RouteName } from './routes'

/** What the screen was opened with, by the name of its route. */
export const useRouteParams = <Name extends RouteName>(_name: Name): RouteParams[Name] =>
  useRoute<RouteProp<RouteParams, Name>>().params as RouteParams[Name]
