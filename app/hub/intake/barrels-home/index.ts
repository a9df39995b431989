export { HubBarrelsHomeScreen } from './HubBarrelsHomeScreen'
