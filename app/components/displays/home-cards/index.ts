export { BarrelsDeliveredCard } from './BarrelsDeliveredCard'
export { BarrelsInCarCard } from './BarrelsInCarCard'
export { FacilityCard } from './FacilityCard'
export { FieldCard } from './FieldCard'
