/*
 * Shows the facility's anaerobic barrels as harvests, each of which can be marked ready for a
 * batch. The screen chooses the barrels, the texts and the action, and leaves the rest to the
 * shared fermentation screen and hook.
 */
import { useIsFocused } from '@react-navigation/native'
import { useAnaerobicBarrels } from '@/app/components/farm-harvests'
import { t } from '@/app/core/texts'
import { useCurrentFacility } from '@/app/frame/queries'
import { AnaerobicBarrelImage } from '@/app/kit/pictures'
import { FermentingHarvestsScreen } from './FermentingHarvestsScreen'
import { HarvestDialogResult } from './HarvestDialog'
import { useFermentingHarvests } from './useFermentingHarvests'

/**
 * Async only because useFermentingHarvests expects a promise; the answer does not depend on the
 * harvest.
 */
const findAction = async () => HarvestDialogResult.MarkReadyForBatch

/** The harvests that have to stay in their barrels for a while. */
export function HubAnaerobicHarvestsScreen() {
  const { id: facilityId } = useCurrentFacility()
  const barrels = useAnaerobicBarrels({ facilityId, runWhen: useIsFocused() })
  return (
    <FermentingHarvestsScreen
      fermenting={useFermentingHarvests(barrels, findAction)}
      title={t('hub.anaerobic.headerTitle')}
      noHarvestsHint={t('hub.anaerobic.noHarvestsHint')}
      image={AnaerobicBarrelImage}
    />
  )
}
