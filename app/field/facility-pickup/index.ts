export { FacilityPickupScreen } from './FacilityPickupScreen'
