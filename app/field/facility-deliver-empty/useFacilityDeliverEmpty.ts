/*
 * Drives the scan in which a driver returns barrels without cocoa. A barrel is tried out when
 * scanned and delivered for real on submit; one query feeds both the count and the picker. Once
 * submitted, the driver goes on to the filled barrels, if the car has some, or home.
 */
import { useSelector } from 'react-redux'
import { BarrelsLeftDialogResult, useBarrelsLeftController } from '@/app/components/barrels'
import { selectUserId } from '@/app/core/store'
import { t } from '@/app/core/texts'
import { useCurrentFacility, useSdkCount } from '@/app/frame/queries'
import { useScanning } from '@/app/scanning'
import {
  BARREL_CONTENTS_STATUS_DIRTY,
  BARREL_CONTENTS_STATUS_EMPTY,
  BARREL_CONTENTS_STATUS_FILLED,
  Barrel,
  BarrelLocation,
} from '@/domain/collection'
import type { EntityQuery } from '@/domain/kernel'
import { useGoOnDelivering } from '../facility-deliver/useGoOnDelivering'

const WITHOUT_COCOA = { contentsStatus: [BARREL_CONTENTS_STATUS_DIRTY, BARREL_CONTENTS_STATUS_EMPTY] } as const

const deliver = (barrel: Barrel) => barrel.deliverToFacility()
/**
 * The status check comes first, so a filled barrel is refused before any delivery is tried. The
 * trial runs on what pretend() returns, and the real delivery waits for submit.
 */
const canBeDelivered = (barrel: Barrel) =>
  barrel.ensureStatusIs(WITHOUT_COCOA).asyncAndThen(() => deliver(barrel.pretend()))

/** The way of unused and dirty barrels from the driver's car back to the facility. */
export const useFacilityDeliverEmpty = () => {
  const goOn = useGoOnDelivering([BARREL_CONTENTS_STATUS_FILLED])
  const userId = useSelector(selectUserId)
  const { facilityLabel } = useCurrentFacility()
  const barrelsLeft = useBarrelsLeftController()
  // Without a signed-in user there is no car to ask about, so both the count and the picker get
  // undefined as their query.
  const car: EntityQuery<Barrel> | undefined = userId ? { location: BarrelLocation.transit(userId) } : undefined
  const emptyBarrels = car && { ...car, ...WITHOUT_COCOA }
  const count = useSdkCount(Barrel, { query: emptyBarrels, key: [userId] })
  const scan = useScanning({
    isOnline: true,
    load: count,
    accept: canBeDelivered,
    onSubmitted: () => void goOn(),
  })

  const confirm = async () => {
    // With two barrels left the dialog opens, and any answer but Finish submits nothing. With none
    // left the question is skipped.
    const barrelsLeftCount = scan.leftOf(count.result)
    const answer = barrelsLeftCount > 0 ? await barrelsLeft.open({ barrelsLeftCount }) : BarrelsLeftDialogResult.Finish
    if (answer === BarrelsLeftDialogResult.Finish) scan.submit(deliver)
  }

  return {
    copy: {
      title: t('facility.deliverEmpty.headerTitle'),
      subtitle: facilityLabel,
      confirmLabel: t('facility.deliverEmpty.confirmCtaLabel'),
    },
    scan,
    openPicker: scan.pickerFor(emptyBarrels),
    confirm: () => void confirm(),
    barrelsLeft,
  }
}
