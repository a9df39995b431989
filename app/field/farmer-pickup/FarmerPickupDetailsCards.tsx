import { useIsFocused } from '@react-navigation/native'
import { FarmerAndBarrelsCards } from '@/app/components/farmers/FarmerAndBarrelsCards'
import { useBarrelsAtFarmer } from '@/app/components/farmers/useBarrelsAtFarmer'
import { t } from '@/app/core/texts'
import { CloseBarrelImage } from '@/app/kit/pictures'
import type { Farmer } from '@/domain/registry'

type FarmerPickupDetailsCardsProps = {
  farmer: Farmer
  /** How many are scanned already, and no longer counted among those that stand there. */
  takenCount?: number
  onBarrelsCardPress?: () => void
}

/** At whom a driver picks up barrels, and how many stand there. */
export function FarmerPickupDetailsCards({
  farmer,
  takenCount = 0,
  onBarrelsCardPress,
}: FarmerPickupDetailsCardsProps) {
  const barrels = useBarrelsAtFarmer({ farmerId: farmer.id, runWhen: useIsFocused() })
  const isKnown = barrels.hasAnswer && !barrels.error
  return (
    <FarmerAndBarrelsCards
      farmer={farmer}
      countLabel={t('field.farmerProfile.barrelsAtFarmer')}
      countImage={CloseBarrelImage}
      count={isKnown ? Math.max(barrels.result.length - takenCount, 0) : undefined}
      onCountPress={onBarrelsCardPress}
    />
  )
}
