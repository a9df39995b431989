export { HubHomeScreen } from './HubHomeScreen'
