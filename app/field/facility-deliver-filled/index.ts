export { FacilityDeliverFilled } from './FacilityDeliverFilled'
