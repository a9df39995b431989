/*
 * Lets the operator choose the harvest to weigh next. The filled barrels that await check-in are
 * turned into harvest sources for the shared selection screen, and the chosen id goes on to the
 * weighing screen as its route parameter.
 */
import { useBarrelsAtFacility, WhichWeight } from '@/app/components/barrels'
import { navigate, ROUTES } from '@/app/core/routes'
import { t } from '@/app/core/texts'
import { useScreenGuard } from '@/app/frame/guard'
import { BarrelsSourceContext } from '@/app/scanning/sources'
import { BARREL_CONTENTS_STATUS_FILLED, BARREL_LOCATION_STATUS_AWAITING_CHECKIN } from '@/domain/collection'
import { SelectHarvestScreen, useHarvestSources } from '../harvests'

/** The harvests that drivers have brought and nobody has weighed yet. */
export function HubCheckInFilledSelectHarvestScreen() {
  const guard = useScreenGuard({ isOnline: true })
  // Both conditions are needed: the contents status keeps out empty and dirty barrels, which are
  // checked in without a harvest on another screen.
  const barrels = useBarrelsAtFacility({
    contentsStatus: BARREL_CONTENTS_STATUS_FILLED,
    locationStatus: BARREL_LOCATION_STATUS_AWAITING_CHECKIN,
  })
  return (
    <SelectHarvestScreen
      guard={guard}
      load={useHarvestSources(barrels, BarrelsSourceContext.BarrelsToCheckIn)}
      copy={useHubCheckInFilledSelectHarvestScreenCopy()}
      withWeight={WhichWeight.Dry}
      onProceed={farmHarvestId => navigate(ROUTES.HUB_CHECK_IN_FILLED, { farmHarvestId })}
    />
  )
}

/**
 * Runs during rendering, so the texts are looked up each time and not fixed at import.
 */
const useHubCheckInFilledSelectHarvestScreenCopy = () => ({
  headerTitle: t('hub.checkInFilled.headerTitle'),
  hint: t('hub.checkInFilled.hint'),
  noHarvestsHint: t('hub.checkInFilled.noFilledBarrelsHint'),
  proceedCtaLabel: t('hub.checkInFilled.proceedCta'),
  fromLabel: t('hub.checkInFilled.from'),
  plotLabel: t('hub.checkInFilled.plot'),
  timeLabel: t('hub.checkInFilled.time'),
})
