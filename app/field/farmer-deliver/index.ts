export { FarmerDeliverScreen } from './FarmerDeliverScreen'
