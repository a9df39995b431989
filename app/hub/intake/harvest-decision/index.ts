export { HarvestDecisionScreen, MarkingSwitch } from './HarvestDecisionScreen'
export { useHarvestDecision } from './useHarvestDecision'
