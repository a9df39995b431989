/*
 * Puts the state of `useHubCheckInFilled` on a scan screen, with the scale's dialog as its sheet
 * and a progress bar that sets the scanned barrels against the harvest's count. Confirming stays
 * disabled until `isComplete` holds.
 */
import { HubCheckInProgressBar, WhichVolume, WhichWeight } from '@/app/components/barrels'
import { BarrelWetWeightDialog } from '@/app/components/barrels/wet-weight'
import { t } from '@/app/core/texts'
import { ScanScreen } from '@/app/scanning'
import { useHubCheckInFilled } from './useHubCheckInFilled'

/** Where the barrels of a harvest are weighed one after the other. */
export function HubCheckInFilledScreen() {
  // The hook waits for answers from this very `scale`, so the dialog has to get the same
  // controller. Until the harvest has loaded, the names are empty strings.
  const { scan, scale, isComplete, openPicker, confirm } = useHubCheckInFilled()
  return (
    <ScanScreen
      scan={scan}
      title={t('hub.checkInFilled.headerTitle')}
      withVolume={WhichVolume.Harvest}
      withWeight={WhichWeight.Wet}
      withEscalation
      confirmLabel={t('hub.checkInFilled.confirmCta')}
      isConfirmDisabled={!isComplete}
      onConfirm={confirm}
      sheets={<BarrelWetWeightDialog controller={scale} />}
    >
      {harvest => (
        <HubCheckInProgressBar
          farmerName={harvest?.farmer.name.getFullName() ?? ''}
          farmName={harvest?.farm.name ?? ''}
          totalBarrelsCount={harvest?.barrelsCount}
          scannedBarrelsCount={scan.barrels?.length}
          onBarrelsPress={openPicker}
        />
      )}
    </ScanScreen>
  )
}
