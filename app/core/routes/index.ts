export { hasScreen, navigate, navigationRef, useRouteParams } from './navigation'
export type { RouteParams } from './routeParams'
export { ROUTES, type RouteName } from './routes'
