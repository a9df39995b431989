export { BarrelTypeCountItem } from './BarrelTypeCountItem'
export { HarvestsTotals } from './HarvestsTotals'
export { TotalsSummary } from './TotalsSummary'
