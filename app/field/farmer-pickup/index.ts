export { FarmerPickupScreen } from './FarmerPickupScreen'
