export { FarmerListItem } from './FarmerListItem'
export { FarmersList } from './FarmersList'
