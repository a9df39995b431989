/*
 * Lets barrels that stand at a farmer be scanned or picked, and takes them back as empty. A
 * candidate is first tried with the same pick-up that confirm submits later, so both follow one
 * rule. The cards appear once the farmer is loaded, and their count drops by the barrels already
 * in the scan.
 */
import { useIsFocused, useNavigation } from '@react-navigation/native'
import { useFarmer } from '@/app/components/farmers'
import { ROUTES, useRouteParams } from '@/app/core/routes'
import { t } from '@/app/core/texts'
import { ScanScreen, useScanning } from '@/app/scanning'
import { BARREL_CONTENTS_STATUS_EMPTY, type Barrel, BarrelLocation } from '@/domain/collection'
import { FarmerPickupDetailsCards } from '../farmer-pickup/FarmerPickupDetailsCards'

/** Where a driver takes back the barrels that a farmer did not use. */
export function FarmerPickupEmptyScreen() {
  const { farmerId } = useRouteParams(ROUTES.FARMER_PICKUP_EMPTY)
  const navigation = useNavigation()
  const pickUp = (barrel: Barrel) => barrel.pickUpFromFarmer({ farmerId, contentsStatus: BARREL_CONTENTS_STATUS_EMPTY })
  const scan = useScanning({
    isOnline: false,
    load: useFarmer({ farmerId, runWhen: useIsFocused() }),
    // Only barrel.pretend() is picked up here; the barrel itself waits for scan.submit(pickUp).
    accept: barrel => pickUp(barrel.pretend()),
    onSubmitted: navigation.goBack,
  })
  // While scan.barrels is undefined, so is takenCount, and the cards then subtract 0.
  return (
    <ScanScreen
      scan={scan}
      title={t('field.farmerPickupEmpty.headerTitle')}
      subtitle={t('field.farmerPickupEmpty.headerSubtitle')}
      confirmLabel={t('field.farmerPickupEmpty.confirmCtaLabel')}
      onConfirm={() => scan.submit(pickUp)}
    >
      {farmer =>
        farmer && (
          <FarmerPickupDetailsCards
            farmer={farmer}
            takenCount={scan.barrels?.length}
            onBarrelsCardPress={scan.pickerFor({ location: BarrelLocation.farmer(farmerId) })}
          />
        )
      }
    </ScanScreen>
  )
}
