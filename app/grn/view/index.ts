export { FarmerViewGRNScreen } from './FarmerViewGRNScreen'
