export { NewShipmentScreen } from './NewShipmentScreen'
