import { useNavigation } from '@react-navigation/native'
import { useSelector } from 'react-redux'
import { BarrelsLeftDialogResult, useBarrelsLeftController } from '@/app/components/barrels'
import { navigate, ROUTES } from '@/app/core/routes'
import { selectUserId } from '@/app/core/store'
import { t } from '@/app/core/texts'
import { useCurrentFacility, useSdkCount } from '@/app/frame/queries'
import { useScanning } from '@/app/scanning'
import { useEm } from '@/client'
import {
  BARREL_CONTENTS_STATUS_DIRTY,
  BARREL_CONTENTS_STATUS_EMPTY,
  BARREL_CONTENTS_STATUS_FILLED,
  Barrel,
  BarrelLocation,
} from '@/domain/collection'
import type { EntityQuery } from '@/domain/kernel'

const WITHOUT_COCOA = { contentsStatus: [BARREL_CONTENTS_STATUS_DIRTY, BARREL_CONTENTS_STATUS_EMPTY] } as const

const deliver = (barrel: Barrel) => barrel.deliverToFacility()
const canBeDelivered = (barrel: Barrel) =>
  barrel.ensureStatusIs(WITHOUT_COCOA).asyncAndThen(() => deliver(barrel.pretend()))

/** The way of unused and dirty barrels from the driver's car back to the facility. */
export const useFacilityDeliverEmpty = () => {
  const em = useEm()
  const navigation = useNavigation()
  const userId = useSelector(selectUserId)
  const { facilityLabel } = useCurrentFacility()
  const barrelsLeft = useBarrelsLeftController()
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
    const barrelsLeftCount = scan.leftOf(count.result)
    const answer = barrelsLeftCount > 0 ? await barrelsLeft.open({ barrelsLeftCount }) : BarrelsLeftDialogResult.Finish
    if (answer === BarrelsLeftDialogResult.Finish) scan.submit(deliver)
  }
  const goOn = async () => {
    if (!car) return
    const filled = await em.count(Barrel, { ...car, contentsStatus: BARREL_CONTENTS_STATUS_FILLED })
    if (filled.unwrapOr(0) > 0) navigation.goBack()
    else navigate(ROUTES.FACILITY_HOME)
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
