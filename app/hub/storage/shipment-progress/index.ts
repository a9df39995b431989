export { ShipmentProgressScreen } from './ShipmentProgressScreen'
