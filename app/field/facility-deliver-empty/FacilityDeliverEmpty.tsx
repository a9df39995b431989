import { BarrelsLeftDialog } from '@/app/components/barrels'
import { BarrelsAvailableCard } from '@/app/components/home-cards'
import { t } from '@/app/core/texts'
import { ScanScreen } from '@/app/scanning'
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

type CardProps = { count: number; onPress?: () => void }

/** How many barrels without cocoa are still in the car. */
function EmptyBarrelsInCarCard({ count, onPress }: CardProps) {
  const label = t('facility.deliverEmpty.emptyBarrelsInCarTitle', { count })
  return <BarrelsAvailableCard count={count} label={label} onPress={onPress} />
}
