export { FacilityHomeScreen } from './FacilityHomeScreen'
export { useBarrelsInCarCount } from './useBarrelsInCarCount'
