/*
 * Builds the menu of the batches tab: two plain links and a scan that leads to the progress screen
 * of the batch found.
 */
import { navigate, ROUTES } from '@/app/core/routes'
import { t } from '@/app/core/texts'
import { useScanBatchDialogController } from './ScanBatchDialog'

/** What the tab of the batches leads to besides its list. */
export const useBatchesMenu = () => {
  const scanBatch = useScanBatchDialogController()
  const openScannedBatch = async () => {
    const batchId = await scanBatch.open({})
    // A dialog closed without a batch gives undefined, and the user stays where they are.
    if (batchId) navigate(ROUTES.HUB_BATCH_PROGRESS, { batchId })
  }
  const items = [
    { label: t('hub.batchesMenu.tumblers'), onPress: () => navigate(ROUTES.HUB_TUMBLERS) },
    { label: t('hub.batchesMenu.dryingTables'), onPress: () => navigate(ROUTES.HUB_DRYING_TABLES) },
    { label: t('hub.batchesMenu.scanQrCode'), onPress: () => void openScannedBatch() },
  ]
  // The controller is returned as well because the caller has to render the scan dialog with it.
  return { items, scanBatch }
}
