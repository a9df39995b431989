export { HubCheckInEmptyScreen } from './HubCheckInEmptyScreen'
