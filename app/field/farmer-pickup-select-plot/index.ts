export { FarmerPickupSelectPlotScreen } from './FarmerPickupSelectPlotScreen'
