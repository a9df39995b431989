/*
 * Drives the scan that loads empty barrels into the car and then asks whether to leave. A barrel
 * is tried out when scanned and picked up for real on submit. After that the dialog decides:
 * leaving starts the trip and leads home, while staying or a failed start leads back to the
 * facility home.
 */
import { useNavigation } from '@react-navigation/native'
import { LeaveFacilityOnPickupDialogResult, useLeaveFacilityOnPickupController } from '@/app/components/barrels'
import { navigate, ROUTES } from '@/app/core/routes'
import { startTrip } from '@/app/core/session'
import { t } from '@/app/core/texts'
import { useSentry } from '@/app/frame/crash-reports'
import { tellThatNothingWasSaved } from '@/app/frame/guard'
import { useCurrentFacility, useSdkCount } from '@/app/frame/queries'
import { useCustomToast } from '@/app/kit/toasts'
import { useScanning } from '@/app/scanning'
import {
  BARREL_CONTENTS_STATUS_EMPTY,
  BARREL_LOCATION_STATUS_AVAILABLE,
  BARREL_RFID_TAG_STATUS_OK,
  Barrel,
  BarrelLocation,
} from '@/domain/collection'
import { type EntityQuery, type FacilityId, sleep } from '@/domain/kernel'

const pickUp = (barrel: Barrel) => barrel.pickUpFromPickupZone()

/**
 * All four conditions must hold, and both the count and the picker use them, so the number on the
 * card matches what can be picked.
 */
const emptyBarrelsAt = (facilityId: FacilityId): EntityQuery<Barrel> => ({
  location: BarrelLocation.facility(facilityId),
  locationStatus: BARREL_LOCATION_STATUS_AVAILABLE,
  contentsStatus: BARREL_CONTENTS_STATUS_EMPTY,
  rfidTagStatus: BARREL_RFID_TAG_STATUS_OK,
})

/** Gives the guard's overlay time to go before the next question comes. */
const AFTER_OVERLAY_MS = 100

/** The way of empty barrels from the pickup zone into the driver's car. */
export const useFacilityPickup = () => {
  const navigation = useNavigation()
  const { id: facilityId, facilityLabel } = useCurrentFacility()
  const { capture } = useSentry('FacilityPickupScreen')
  const { showInfoToast } = useCustomToast()
  const leaving = useLeaveFacilityOnPickupController()
  const candidates = facilityId ? emptyBarrelsAt(facilityId) : undefined
  const count = useSdkCount(Barrel, { query: candidates, key: [facilityId] })
  const scan = useScanning({
    isOnline: true,
    load: count,
    // The scan only tries the pickup, on what pretend() returns; submit below runs the same step
    // on the barrels themselves.
    accept: barrel => pickUp(barrel.pretend()),
    onSubmitted: lost => {
      // Ids reported as lost are taken off: with five scanned and one lost, the dialog speaks of
      // four. Without scanned barrels the number is 0.
      const pickedUp = scan.barrels?.exportEntityIds().filter(id => !lost.has(id)) ?? []
      void askWhetherToLeave(pickedUp.length)
    },
  })

  const askWhetherToLeave = async (barrelsCount: number) => {
    await sleep(AFTER_OVERLAY_MS)
    const answer = await leaving.open({ barrelsCount })
    // The trip is started only after the answer Leave. If that fails, hasLeft is false and the
    // driver stays at the facility.
    const hasLeft = answer === LeaveFacilityOnPickupDialogResult.Leave && (await leaveFacility())
    // On a slow line people may have gone back meanwhile, and scan the next barrels.
    if (navigation.isFocused()) navigate(hasLeft ? ROUTES.HOME : ROUTES.FACILITY_HOME)
  }
  // Turns a failure into false after reporting it and telling the driver, so the caller can still
  // navigate.
  const leaveFacility = async (): Promise<boolean> => {
    const started = await scan.guard.withLoading(startTrip)
    if (started.isOk()) return true
    capture(started.error, { section: 'startTrip' })
    tellThatNothingWasSaved(started.error)
    return false
  }

  // The query takes only barrels whose tag is OK, so the count is loaded afresh after damage was
  // reported.
  const leaveWithBadTag = () => {
    count.load()
    showInfoToast(t('facility.pickupBarrels.tagDamageReported'))
  }

  return {
    copy: {
      title: t('facility.pickupBarrels.headerTitle'),
      subtitle: facilityLabel,
      confirmLabel: t('facility.pickupBarrels.confirmCta'),
    },
    scan,
    openPicker: scan.pickerFor(candidates, { onTagDamaged: leaveWithBadTag }),
    confirm: () => scan.submit(pickUp),
    leaving,
  }
}
