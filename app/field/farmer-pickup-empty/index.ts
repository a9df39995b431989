export { FarmerPickupEmptyScreen } from './FarmerPickupEmptyScreen'
