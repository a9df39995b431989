export { FarmerPickupFilledPlotScreen } from './FarmerPickupFilledPlotScreen'
