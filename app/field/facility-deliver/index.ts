export { FacilityDeliverScreen } from './FacilityDeliverScreen'
