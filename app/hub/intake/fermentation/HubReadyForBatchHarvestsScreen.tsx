/*
 * Shows the facility's harvests that are ready for a batch, with a corner button that leads to
 * making one. It feeds its barrels into the shared fermentation hook and screen. Unlike a fixed
 * action, the one offered here depends on the harvest, which is looked up when its card is
 * pressed.
 */
import { useIsFocused } from '@react-navigation/native'
import { useFarmHarvest, useReadyForBatchBarrels } from '@/app/components/farm-harvests'
import { navigate, ROUTES } from '@/app/core/routes'
import { t } from '@/app/core/texts'
import { Glyph, useAppTheme } from '@/app/core/theme'
import { useCurrentFacility } from '@/app/frame/queries'
import { CornerAction } from '@/app/frame/screen'
import { BatchingBarrelImage } from '@/app/kit/pictures'
import type { FarmHarvestId } from '@/domain/collection'
import { FermentingHarvestsScreen } from './FermentingHarvestsScreen'
import { HarvestDialogResult } from './HarvestDialog'
import { useFermentingHarvests } from './useFermentingHarvests'

/** The harvests that a batch can be made of. */
export function HubReadyForBatchHarvestsScreen() {
  const { colors } = useAppTheme()
  const { id: facilityId } = useCurrentFacility()
  const { getFarmHarvestById } = useFarmHarvest()
  const barrels = useReadyForBatchBarrels({ facilityId, runWhen: useIsFocused() })

  /** Only what somebody marked ready before its time can go back. */
  const findAction = async (farmHarvestId: FarmHarvestId) => {
    // The card's source does not hold the harvest entity, whose method is needed for the check
    // below.
    const harvest = await getFarmHarvestById(farmHarvestId)
    // If the harvest cannot be loaded this is false, so the dialog still opens, but with no
    // action.
    const isEarly = harvest.isOk() && !harvest.value.didSpendEnoughTimeInFermentation()
    // Undefined leaves the dialog with its close button alone.
    return isEarly ? HarvestDialogResult.MarkNotReadyForBatch : undefined
  }

  return (
    <FermentingHarvestsScreen
      fermenting={useFermentingHarvests(barrels, findAction)}
      title={t('hub.readyForBatch.headerTitle')}
      noHarvestsHint={t('hub.readyForBatch.noHarvestsHint')}
      image={BatchingBarrelImage}
      footer={
        <CornerAction
          icon={<Glyph name="plus" size={24} color={colors.onPrimaryContainer} />}
          label={t('hub.readyForBatch.createBatch')}
          onPress={() => navigate(ROUTES.HUB_NEW_BATCH)}
        />
      }
    />
  )
}
