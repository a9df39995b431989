import { ConfirmStatusMismatchScanDialog } from '@/app/components/barrels'
import { BarrelsAvailableCard } from '@/app/components/home-cards'
import { ScanScreen } from '@/app/scanning'
import { useHubCheckInEmpty } from './useHubCheckInEmpty'

/** Where barrels without cocoa come back to the facility: as clean ones, or to be cleaned. */
export function HubCheckInEmptyScreen() {
  const { copy, scan, barrelsLeft, openPicker, confirm, mismatch } = useHubCheckInEmpty()
  return (
    <ScanScreen
      scan={scan}
      title={copy.title}
      confirmLabel={copy.confirmLabel}
      onConfirm={confirm}
      sheets={<ConfirmStatusMismatchScanDialog controller={mismatch} />}
    >
      {() => <BarrelsAvailableCard count={barrelsLeft} label={copy.availableLabel} onPress={openPicker} />}
    </ScanScreen>
  )
}
