export { keepBarrelsOfHarvests } from './keepBarrelsOfHarvests'
export { type FarmHarvestOrigin, useFarmHarvest } from './useFarmHarvest'
export { useAnaerobicBarrels, useBatchableBarrels, useReadyForBatchBarrels } from './useFermentingBarrels'
