export { hasScreen, navigate, navigationRef } from './navigation'
export type { RouteParams } from './routeParams'
export { ROUTES, type RouteName } from './routes'
export { useRouteParams } from './useRouteParams'
