export { HubBatchesHomeScreen } from './HubBatchesHomeScreen'
