export { SyncConflictsDialog } from '@/app/frame/sync/SyncConflictsDialog'
export {
  BackButton,
  CustomButton,
  FilterChips,
  RoundedButton,
  SegmentedButtons,
  ToggleButtons,
} from '@/app/kit/buttons'
export {
  CustomProgressBar,
  CustomSwitch,
  DropdownMenu,
  InfoPanel,
  LabelNumberSearch,
  MenuItem,
  SearchButton,
  Stepper,
  useDropdownMenu,
  VerticalStepper,
} from '@/app/kit/controls'
export { DialogModal } from '@/app/kit/dialogs'
export { ActionArrow } from '@/app/kit/headers/ActionArrow'
export { Avatar } from '@/app/kit/headers/Avatar'
export { AvatarImage } from '@/app/kit/headers/AvatarImage'
export { NavHeader } from '@/app/kit/headers/NavHeader'
export { STATUS_AVATAR_VARIANT, StatusAvatar } from '@/app/kit/headers/StatusAvatar'
export { StatusHeader } from '@/app/kit/headers/StatusHeader'
export { Spinner } from '@/app/kit/motion/Spinner'
export { BottomSheet, SheetHeader } from '@/app/kit/sheets'
export {
  BarrelBadge,
  BarrelInfoDialog,
  BarrelInfoDialogResult,
  BarrelRejectedDialog,
  BarrelsLeftDialog,
  BarrelTypeSelection,
  ChangeBarrelFillLevelDialog,
  ConfirmStatusMismatchScanDialog,
  DoubleScanDialog,
  HarvestPickupDialog,
  HarvestsTotals,
  HubCheckInProgressBar,
  LeaveFacilityOnPickupDialog,
  NfcTagStatusBadge,
  ScanList,
  ScanProgressPanel,
  TotalActionList,
  TotalList,
  TotalsSummary,
  useBarrelInfoDialogController,
  useBarrelRejectedController,
  useBarrelsLeftController,
  useConfirmStatusMismatchScanController,
  useDoubleScanController,
  useHarvestPickupController,
  useLeaveFacilityOnPickupController,
} from './barrels'
export { BarrelInfo, InfoItem } from './barrels/barrel-info'
export { BarrelsOffsiteContent } from './barrels-offsite'
export { BatchGradeRow, BatchInfoRow, BatchStatusBadge, BatchTotals } from './batches'
export {
  METRIC_ORDER,
  MetricHistoryCard,
  MetricsHistoryDialog,
  useBatchMetricsCopy,
  useMetricsHistoryDialogController,
} from './batches/metrics'
export {
  AllNotesDialog,
  BatchLocationHeading,
  BatchNoteCard,
  NotesPanel,
  useAllNotesDialogController,
  useBatchNotesCopy,
} from './batches/notes'
export { OriginCard, OriginDialog, useOriginDialogController } from './batches/origins'
export { ChangeAvatarDialog, useChangeAvatarController } from './change-avatar'
export { DryingTableInfo, DryingTablesList, DryingTablesListMode } from './drying-tables'
export { FarmersList } from './farmers'
export {
  BarrelsAvailableCard,
  BarrelsDeliveredCard,
  BarrelsInCarCard,
  FacilityCard,
  FarmerCard,
  FieldCard,
} from './home-cards'
export {
  AllJuteBagsDialog,
  FindJuteBagDialog,
  JuteBagDialog,
  JuteBagStatusIcon,
  JuteBagsPanel,
  JuteBagsViewerDialogs,
  JuteBagWeights,
  MoveJuteBagDialog,
  ReportJuteBagDamageDialog,
  ResolveJuteBagDamageDialog,
  ResolveJuteBagDamageResult,
  useAllJuteBagsDialogController,
  useFindJuteBagDialogController,
  useJuteBagDialogController,
  useMoveJuteBagDialogController,
  useReportJuteBagDamageDialogController,
  useResolveJuteBagDamageDialogController,
} from './jute-bags'
export { GRN_DIVIDER_HEIGHT, GRN_ROW_HEIGHT, GrnPlotGroup, GrnStatusBadge } from './notes'
export { QrCodeDialog, useQrCodeDialogController } from './printing/QrCodeDialog'
export { ShipmentGradeMark } from './shipments'
export { TumblerInfo, TumblersList, TumblersListMode } from './tumblers'
