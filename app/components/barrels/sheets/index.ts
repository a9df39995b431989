export { BarrelInfoDialog } from './barrel-info/BarrelInfoDialog'
export { BarrelInfoDialogResult, useBarrelInfoDialogController } from './barrel-info/useBarrelInfoDialogController'
export { BarrelRejectedDialog } from './barrel-rejected/BarrelRejectedDialog'
export { BarrelRejectionType, useBarrelRejectedController } from './barrel-rejected/useBarrelRejectedController'
export { BarrelsLeftDialog } from './barrels-left/BarrelsLeftDialog'
export { BarrelsLeftDialogResult, useBarrelsLeftController } from './barrels-left/useBarrelsLeftController'
export { DoubleScanDialog } from './double-scan/DoubleScanDialog'
export {
  DoubleScanDialogChangeButtonType,
  DoubleScanDialogResult,
  useDoubleScanController,
} from './double-scan/useDoubleScanController'
export { LeaveFacilityOnPickupDialog } from './leave-facility/LeaveFacilityOnPickupDialog'
export {
  LeaveFacilityOnPickupDialogResult,
  useLeaveFacilityOnPickupController,
} from './leave-facility/useLeaveFacilityOnPickupController'
export { MarkedBarrelItem } from './MarkedBarrelItem'
export { ConfirmStatusMismatchScanDialog } from './status-mismatch/ConfirmStatusMismatchScanDialog'
export {
  ConfirmStatusMismatchScanDialogResult,
  useConfirmStatusMismatchScanController,
} from './status-mismatch/useConfirmStatusMismatchScanController'
