import { useIsFocused } from '@react-navigation/native'
import { useRef, useState } from 'react'
import {
  BarrelRejectionType,
  DoubleScanDialogResult,
  LeaveFacilityOnPickupDialogResult,
  useBarrelRejectedController,
  useDoubleScanController,
  useLeaveFacilityOnPickupController,
} from '@/app/components/barrels'
import { navigate, ROUTES } from '@/app/core/routes'
import { startTrip } from '@/app/core/session'
import { t } from '@/app/core/texts'
import { useSentry } from '@/app/frame/crash-reports'
import { isWritingStatus, useScreenGuard } from '@/app/frame/guard'
import { useCurrentFacility, useSdkCount } from '@/app/frame/queries'
import { useCustomToast } from '@/app/kit/toasts'
import { BarrelDoubleScanAction, useBarrelScanList } from '@/app/scanning'
import {
  BARREL_CONTENTS_STATUS_EMPTY,
  BARREL_LOCATION_STATUS_AVAILABLE,
  BARREL_RFID_TAG_STATUS_OK,
  Barrel,
  BarrelLocation,
} from '@/domain/collection'
import { type EntityQuery, type FacilityId, sleep } from '@/domain/kernel'

const pickUp = (barrel: Barrel) => barrel.pickUpFromPickupZone()
const canBePickedUp = (barrel: Barrel) => pickUp(barrel.pretend())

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
  const isFocused = useIsFocused()
  const { id: facilityId, facilityLabel } = useCurrentFacility()
  const { capture } = useSentry('FacilityPickupScreen')
  const { showErrorToast } = useCustomToast()
  const [scannedBarrel, setScannedBarrel] = useState<Barrel>()
  const pickedUpCount = useRef(0)

  const doubleScan = useDoubleScanController()
  const rejected = useBarrelRejectedController()
  const leaving = useLeaveFacilityOnPickupController()

  const leaveFacility = async (): Promise<boolean> => {
    const started = await guard.withLoading(startTrip)
    if (started.isOk()) return true
    capture(started.error, { section: 'startTrip' })
    showErrorToast(t('hub.batchProgress.failedToSubmitLabel', { reason: started.error.message }))
    return false
  }
  const askWhetherToLeave = async () => {
    await sleep(AFTER_OVERLAY_MS)
    const answer = await leaving.open({ barrelsCount: pickedUpCount.current })
    const hasLeft = answer === LeaveFacilityOnPickupDialogResult.Leave && (await leaveFacility())
    navigate(hasLeft ? ROUTES.HOME : ROUTES.FACILITY_HOME)
  }
  const guard = useScreenGuard({ isFocused, isOnline: true, onSubmitted: () => void askWhetherToLeave() })

  // The handset may still lie on a lid when the driver confirms: no question may wait behind the overlay then.
  const isWriting = isWritingStatus(guard.blockingStatus)
  const reject = async (barrel: Barrel, rejectionType: BarrelRejectionType) => {
    if (!isWriting) await rejected.open({ barrel, rejectionType })
  }

  const { barrels, isHandedOver, submitBarrelCollection } = useBarrelScanList({
    isOnline: true,
    startStopTrigger: isFocused,
    accept: canBePickedUp,
    onAccepted: setScannedBarrel,
    onRemoved: async () => setScannedBarrel(undefined),
    onRejected: barrel => reject(barrel, BarrelRejectionType.ContextMismatch),
    onLockFailed: barrel => void reject(barrel, BarrelRejectionType.Locked),
    async onDoubleScan(barrel) {
      const answer = isWriting ? undefined : await doubleScan.open({ barrel })
      return answer === DoubleScanDialogResult.Unscan ? BarrelDoubleScanAction.Remove : BarrelDoubleScanAction.Keep
    },
  })

  const candidates = useSdkCount(Barrel, {
    query: facilityId ? emptyBarrelsAt(facilityId) : undefined,
    key: [facilityId],
    isOnline: true,
  })
  // The listed barrels are still in the zone until the driver confirms.
  const left = barrels && !candidates.loading ? (candidates.result ?? 0) - barrels.length : 0

  const confirm = () => {
    // The barrels are in the car, and a finger that is still on the button must not pick them up again.
    if (isHandedOver()) return
    guard.handleSubmit(() =>
      submitBarrelCollection(pickUp).andTee(events => {
        pickedUpCount.current = events.length
      }),
    )
  }

  return {
    ScreenGuardUI: guard.ScreenGuardUI,
    isLoading: candidates.loading,
    facilityLabel,
    barrels,
    scannedBarrel,
    readyCount: Math.max(left, 0),
    doubleScan,
    rejected,
    leaving,
    confirm,
  }
}
