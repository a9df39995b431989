export { HubAnaerobicHarvestsScreen } from './HubAnaerobicHarvestsScreen'
export { HubReadyForBatchHarvestsScreen } from './HubReadyForBatchHarvestsScreen'
