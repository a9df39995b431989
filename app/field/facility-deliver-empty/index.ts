export { FacilityDeliverEmpty } from './FacilityDeliverEmpty'
