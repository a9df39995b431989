export {
  BarrelBadge,
  BarrelInfoDialog,
  BarrelInfoDialogResult,
  BarrelRejectedDialog,
  BarrelsLeftDialog,
  ConfirmStatusMismatchScanDialog,
  DoubleScanDialog,
  LeaveFacilityOnPickupDialog,
  NfcTagStatusBadge,
  ScanList,
  TotalActionList,
  TotalList,
  useBarrelInfoDialogController,
  useBarrelRejectedController,
  useBarrelsLeftController,
  useConfirmStatusMismatchScanController,
  useDoubleScanController,
  useLeaveFacilityOnPickupController,
} from './barrels'
export { BackButton, CustomButton, FilterChips, RoundedButton, SegmentedButtons, ToggleButtons } from './buttons'
export { ChangeAvatarDialog, useChangeAvatarController } from './change-avatar'
export {
  CustomProgressBar,
  CustomSwitch,
  DropdownMenu,
  MenuItem,
  SearchButton,
  Stepper,
  useDropdownMenu,
  VerticalStepper,
} from './controls'
export { InfoPanel } from './controls/InfoPanel'
export { LabelNumberSearch } from './controls/label-number-search'
export { DialogModal } from './dialogs'
export { BarrelInfo } from './displays/barrel-info'
export {
  BarrelsAvailableCard,
  BarrelsDeliveredCard,
  BarrelsInCarCard,
  FacilityCard,
  FarmerCard,
  FieldCard,
} from './displays/home-cards'
export { TumblerInfo } from './displays/tumbler-info'
export { ActionArrow } from './headers/ActionArrow'
export { Avatar } from './headers/Avatar'
export { AvatarImage } from './headers/AvatarImage'
export { NavHeader } from './headers/NavHeader'
export { STATUS_AVATAR_VARIANT, StatusAvatar } from './headers/StatusAvatar'
export { StatusHeader } from './headers/StatusHeader'
export { Spinner } from './motion/Spinner'
export { BottomSheet, SheetHeader } from './sheets'
export { SyncConflictsDialog } from './sync/SyncConflictsDialog'
