export { HubCheckInFilledScreen } from './HubCheckInFilledScreen'
export { HubCheckInFilledSelectHarvestScreen } from './HubCheckInFilledSelectHarvestScreen'
