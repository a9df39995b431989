export { BarrelTypeCountItem } from './BarrelTypeCountItem'
export { HarvestsTotals, useHarvestsTotalsCopy } from './HarvestsTotals'
export { TotalsSummary } from './TotalsSummary'
