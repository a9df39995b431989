export {
  HarvestPickupDialog,
  HarvestPickupDialogResult,
  qualityOf,
  useHarvestPickupController,
} from './HarvestPickupDialog'
export { QualityButton } from './QualityButton'
