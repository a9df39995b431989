import { BarrelsLeftDialog } from '@/app/components/barrels'
import { ScanScreen } from '@/app/scanning'
import { EmptyBarrelsInCarCard } from './EmptyBarrelsInCarCard'
import { useFacilityDeliverEmpty } from './useFacilityDeliverEmpty'

/** Where a driver hands the empty and dirty barrels of the car back to the facility. */
export function FacilityDeliverEmpty() {
  const { copy, scan, openPicker, confirm, barrelsLeft } = useFacilityDeliverEmpty()
  return (
    <ScanScreen scan={scan} {...copy} onConfirm={confirm} sheets={<BarrelsLeftDialog controller={barrelsLeft} />}>
      {count => <EmptyBarrelsInCarCard count={scan.leftOf(count)} onPress={openPicker} />}
    </ScanScreen>
  )
}
