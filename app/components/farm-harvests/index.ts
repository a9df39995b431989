export { type FarmHarvestOrigin, useFarmHarvest } from './useFarmHarvest'
