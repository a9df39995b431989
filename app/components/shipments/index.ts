export { ShipmentGradeMark } from './ShipmentGradeMark'
export { useShipmentLabels } from './useShipmentLabels'
