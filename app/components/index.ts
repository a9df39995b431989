export { BarrelBadge, NfcTagStatusBadge, useNfcTagStatusCopy } from './barrels'
export * from './barrels/sheets'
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
export { BarrelsDeliveredCard, BarrelsInCarCard, FacilityCard, FieldCard } from './displays/home-cards'
export { ActionArrow } from './headers/ActionArrow'
export { Avatar } from './headers/Avatar'
export { AvatarImage } from './headers/AvatarImage'
export { NavHeader } from './headers/NavHeader'
export { STATUS_AVATAR_VARIANT, StatusAvatar } from './headers/StatusAvatar'
export { StatusHeader } from './headers/StatusHeader'
export { Spinner } from './motion/Spinner'
export { BottomSheet, SheetHeader } from './sheets'
export { SyncConflictsDialog } from './sync/SyncConflictsDialog'
