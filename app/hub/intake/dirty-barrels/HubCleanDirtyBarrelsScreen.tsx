/*
 * Takes washed barrels by scan or from the picker and submits them as cleaned. `clean` is used
 * twice, first on a pretended copy to see whether a barrel can be accepted, and then for the
 * submission. After that the operator is back on the hub's home screen.
 */
import { useBarrelCounts } from '@/app/components/barrels'
import { BarrelsAvailableCard } from '@/app/components/home-cards'
import { navigate, ROUTES } from '@/app/core/routes'
import { t } from '@/app/core/texts'
import { useCurrentFacility } from '@/app/frame/queries'
import { ScanScreen, useScanning } from '@/app/scanning'
import {
  BARREL_CONTENTS_STATUS_DIRTY,
  BARREL_LOCATION_STATUS_AWAITING_CLEANING,
  type Barrel,
  BarrelLocation,
} from '@/domain/collection'

/**
 * Trial and submission share this function, so a barrel is accepted by the same rule that is
 * applied to it later.
 */
const clean = (barrel: Barrel) => barrel.cleanAtFacility()

/** Where washed barrels go back into the pickup zone. */
export function HubCleanDirtyBarrelsScreen() {
  const { id: facilityId } = useCurrentFacility()
  const scan = useScanning({
    isOnline: true,
    load: useBarrelCounts(({ getBarrelsToCleanCount }) => getBarrelsToCleanCount),
    accept: barrel => clean(barrel.pretend()),
    onSubmitted: () => navigate(ROUTES.HUB_HOME),
  })
  // The picker gets no query as long as the facility is unknown.
  const openPicker = scan.pickerFor(
    facilityId
      ? {
          location: BarrelLocation.facility(facilityId),
          locationStatus: BARREL_LOCATION_STATUS_AWAITING_CLEANING,
          contentsStatus: BARREL_CONTENTS_STATUS_DIRTY,
        }
      : undefined,
  )
  return (
    <ScanScreen
      scan={scan}
      title={t('hub.cleanDirtyBarrels.headerTitle')}
      confirmLabel={t('hub.cleanDirtyBarrels.confirmCtaLabel')}
      onConfirm={() => scan.submit(clean)}
    >
      {total => {
        // Card and label take the same count from `leftOf`, so the number and the wording agree.
        const count = scan.leftOf(total)
        const label = t('hub.cleanDirtyBarrels.barrelsAvailableTitle', { count })
        return <BarrelsAvailableCard count={count} label={label} onPress={openPicker} />
      }}
    </ScanScreen>
  )
}
