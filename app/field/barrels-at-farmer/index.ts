export { BarrelsAtFarmerScreen } from './BarrelsAtFarmerScreen'
