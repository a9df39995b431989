export { FarmerFormGRNScreen } from './FarmerFormGRNScreen'
