export { AllJuteBagsDialog, useAllJuteBagsDialogController } from './AllJuteBagsDialog'
export { JuteBagDialog, useJuteBagDialogController } from './bag-sheet/JuteBagDialog'
export { JuteBagWeights } from './bag-sheet/JuteBagWeights'
export { ReportJuteBagDamageDialog, useReportJuteBagDamageDialogController } from './damage/ReportJuteBagDamageDialog'
export {
  ResolveJuteBagDamageDialog,
  ResolveJuteBagDamageResult,
  useResolveJuteBagDamageDialogController,
} from './damage/ResolveJuteBagDamageDialog'
export { FindJuteBagDialog, useFindJuteBagDialogController } from './FindJuteBagDialog'
export type { JuteBagListItem } from './JuteBagListItem'
export { JuteBagRow } from './JuteBagRow'
export { JuteBagStatusIcon } from './JuteBagStatusIcon'
export { JuteBagsPanel } from './JuteBagsPanel'
export { JuteBagsViewerDialogs } from './JuteBagsViewerDialogs'
export { readCableTieCode, readStorageCode } from './juteBagCodes'
export { gramsToKgInput, kgToGrams, limitKgInput } from './kilogramInput'
export { SelectableRow } from './SelectableRow'
export { MoveJuteBagDialog, useMoveJuteBagDialogController } from './storages/MoveJuteBagDialog'
export { useRowFlash } from './storages/useRowFlash'
export { useSdkJuteBagsStorages } from './storages/useSdkJuteBagsStorages'
export { type JuteBagLocation, useJuteBagLabels, wrappableLabelNumber } from './useJuteBagLabels'
export { useSdkJuteBags } from './useSdkJuteBags'
export * from './viewer'
