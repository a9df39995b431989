import { LeaveFacilityOnPickupDialog } from '@/app/components/barrels'
import { ScanScreen } from '@/app/scanning'
import { BarrelsReadyToPickupAtFacility } from './BarrelsReadyToPickupAtFacility'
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
