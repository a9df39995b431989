export { FarmerPickupRejectedScreen } from './FarmerPickupRejectedScreen'
