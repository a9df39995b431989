export { FarmerScreen } from './FarmerScreen'
