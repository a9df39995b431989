/*
 * Works out which barrels in the signed-in user's car may go to the farmer named in the route, and
 * hands them over once they are scanned. One hand-over step serves throughout: as a trial it
 * filters the car's barrels for the count and judges a scanned barrel, and on confirm it is
 * submitted for the scanned ones. After submission the screen goes back.
 */
import { useIsFocused, useNavigation } from '@react-navigation/native'
import { useSelector } from 'react-redux'
import { filterAcceptableBarrels } from '@/app/components/barrels/barrelQueries'
import { useFarmer } from '@/app/components/farmers'
import { ROUTES, useRouteParams } from '@/app/core/routes'
import { selectUserId } from '@/app/core/store'
import { t } from '@/app/core/texts'
import { useSdkQuery } from '@/app/frame/queries'
import { useScanning } from '@/app/scanning'
import { Barrel, BarrelLocation } from '@/domain/collection'

/** The way of empty barrels from the driver's car to a farmer. */
export const useFarmerDeliver = () => {
  const { farmerId } = useRouteParams(ROUTES.DELIVER_TO_FARMER)
  const navigation = useNavigation()
  const runWhen = useIsFocused()
  const userId = useSelector(selectUserId)
  const car = userId ? { location: BarrelLocation.transit(userId) } : undefined

  const handOver = (barrel: Barrel) => barrel.handToFarmer({ farmerId })
  // Runs the hand-over on barrel.pretend(), so that the list and the scanner accept by the same
  // rule that confirm applies later.
  const canBeHandedOver = (barrel: Barrel) => handOver(barrel.pretend())
  // The key names both values the result depends on: userId picks the car, farmerId enters the
  // check in postprocess.
  const fitting = useSdkQuery(Barrel, {
    query: car,
    key: [userId, farmerId],
    runWhen,
    postprocess: barrels => filterAcceptableBarrels(barrels, canBeHandedOver),
  })
  const scan = useScanning({
    isOnline: false,
    load: useFarmer({ farmerId, runWhen }),
    accept: canBeHandedOver,
    onSubmitted: navigation.goBack,
  })

  return {
    copy: {
      title: t('field.farmerDeliver.headerTitle'),
      subtitle: t('field.farmerDeliver.headerSubtitle'),
      confirmLabel: t('field.farmerDeliver.confirmCtaLabel'),
    },
    scan,
    /** Missing while it is not known. */
    barrelsInCarCount: fitting.hasAnswer && !fitting.error ? scan.leftOf(fitting.result.length) : undefined,
    openPicker: scan.pickerFor(car),
    confirm: () => scan.submit(handOver),
  }
}
