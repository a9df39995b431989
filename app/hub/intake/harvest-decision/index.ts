export { type Decisions, decideOnHarvest } from './decideOnHarvest'
export { HarvestDecisionScreen, MarkingSwitch } from './HarvestDecisionScreen'
export { useHarvestDecision } from './useHarvestDecision'
