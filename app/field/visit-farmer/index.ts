export { VisitFarmerScreen } from './VisitFarmerScreen'
