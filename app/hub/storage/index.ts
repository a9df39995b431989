export { HubStorageHomeScreen } from './HubStorageHomeScreen'
