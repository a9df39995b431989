import { LeaveFacilityOnPickupDialog } from '@/app/components/barrels'
import { BarrelsAvailableCard } from '@/app/components/home-cards'
import { t } from '@/app/core/texts'
import { ScanScreen } from '@/app/scanning'
import { useFacilityPickup } from './useFacilityPickup'

/** Where a driver loads empty barrels into the car before a trip. */
export function FacilityPickupScreen() {
  const { copy, scan, openPicker, confirm, leaving } = useFacilityPickup()
  return (
    <ScanScreen scan={scan} {...copy} onConfirm={confirm} sheets={<LeaveFacilityOnPickupDialog controller={leaving} />}>
      {count => <BarrelsReadyToPickupAtFacility count={scan.leftOf(count)} onPress={openPicker} />}
    </ScanScreen>
  )
}

type CardProps = { count: number; onPress?: () => void }

/** How many barrels still stand in the pickup zone. */
function BarrelsReadyToPickupAtFacility({ count, onPress }: CardProps) {
  const label = t('facility.pickupBarrels.emptyBarrelsAtFacilityTitle', { count })
  return <BarrelsAvailableCard count={count} label={label} onPress={onPress} />
}
