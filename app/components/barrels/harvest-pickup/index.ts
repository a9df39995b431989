export { HarvestPickupDialog, HarvestPickupDialogResult, useHarvestPickupController } from './HarvestPickupDialog'
export { QualityButton } from './QualityButton'
