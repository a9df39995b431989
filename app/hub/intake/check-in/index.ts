export { HubCheckInScreen } from './HubCheckInScreen'
