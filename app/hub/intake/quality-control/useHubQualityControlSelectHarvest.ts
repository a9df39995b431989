/*
 * Feeds the screen on which a harvest is picked for quality control. The barrels to check at the
 * current facility go through useHarvestSources and come out as the load that the screen gets. A
 * picked harvest is looked up once more in proceed, which navigates on only if its status still
 * fits.
 */
import { useIsFocused } from '@react-navigation/native'
import { useFarmHarvest } from '@/app/components/farm-harvests'
import { navigate, ROUTES } from '@/app/core/routes'
import { t } from '@/app/core/texts'
import { useSentry } from '@/app/frame/crash-reports'
import { useScreenGuard } from '@/app/frame/guard'
import { useCurrentFacility } from '@/app/frame/queries'
import { BarrelsSourceContext } from '@/app/scanning/sources'
import { FARM_HARVEST_STATUS_AWAITING_QUALITY_CONTROL, type FarmHarvestId } from '@/domain/collection'
import { useHarvestSources } from '../harvests'
import { useBarrelsToQualityCheck } from './useBarrelsToQualityCheck'

export const useHubQualityControlSelectHarvest = () => {
  const { id: facilityId } = useCurrentFacility()
  const { capture } = useSentry('HubQualityControlSelectHarvestScreen')
  const { getFarmHarvestById } = useFarmHarvest()
  const guard = useScreenGuard({ isOnline: true })
  // useIsFocused is called right in the arguments, yet on every render, so the order of hooks
  // stays the same.
  const barrels = useBarrelsToQualityCheck({ facilityId, runWhen: useIsFocused() })
  const load = useHarvestSources(barrels, BarrelsSourceContext.BarrelsToCheckIn)

  const proceed = async (farmHarvestId: FarmHarvestId) => {
    // andThen checks the status only of a harvest that was found. A failed lookup and a status
    // that has moved on thus both leave an error in awaiting.
    const awaiting = await getFarmHarvestById(farmHarvestId).andThen(harvest =>
      harvest.ensureStatusIs(FARM_HARVEST_STATUS_AWAITING_QUALITY_CONTROL),
    )
    // The return keeps a good pick from being captured as an error and from loading the barrels
    // again.
    if (awaiting.isOk()) return navigate(ROUTES.HUB_HARVEST_QUALITY_CONTROL, { farmHarvestId })
    capture(awaiting.error, { section: 'proceed' })
    // Somebody else was faster, and the list doesn't know it yet.
    barrels.load()
  }

  return { guard, load, copy: useHubQualityControlSelectHarvestScreenCopy(), onProceed: proceed }
}

const useHubQualityControlSelectHarvestScreenCopy = () => ({
  headerTitle: t('hub.qualityControl.selectHarvest.headerTitle'),
  hint: t('hub.qualityControl.selectHarvest.hint'),
  noHarvestsHint: t('hub.qualityControl.selectHarvest.noHarvestsHint'),
  proceedCtaLabel: t('hub.qualityControl.selectHarvest.proceedCta'),
  fromLabel: t('hub.qualityControl.selectHarvest.from'),
  plotLabel: t('hub.qualityControl.selectHarvest.plot'),
  timeLabel: t('hub.qualityControl.selectHarvest.time'),
})
