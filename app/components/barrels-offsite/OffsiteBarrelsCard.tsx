/*
 * Shows the barrel count of one holder as a card that opens the screen with those barrels. Whether
 * the holder is a farmer or a person on the way decides the picture, its size and the route.
 */
import { StyleSheet } from 'react-native'
import { hasScreen, navigate, ROUTES } from '@/app/core/routes'
import { useAppTheme } from '@/app/core/theme'
import { SecondaryCard } from '@/app/kit/cards'
import { FarmerImage, FullCarImage } from '@/app/kit/pictures'
import { BARREL_LOCATION_TYPE_FARMER } from '@/domain/collection'
import { locationTypeLabel } from './BarrelLocationTypeFilter'
import type { OffsiteBarrelsGroup } from './findOffsiteBarrels'

type OffsiteBarrelsCardProps = { group: OffsiteBarrelsGroup; name?: string; photoUrl?: string }

/** How many barrels somebody has. It leads to them. */
export function OffsiteBarrelsCard({ group, name, photoUrl }: OffsiteBarrelsCardProps) {
  const { colors } = useAppTheme()
  const { locationType, holderId, barrelsCount } = group
  const isAtFarmer = locationType === BARREL_LOCATION_TYPE_FARMER
  // Both routes take the same id under different names, `farmerId` or `userId`. The `hasScreen`
  // check below has to choose between the same two routes as this does, or the card would be
  // disabled by the wrong screen.
  const open = () =>
    isAtFarmer
      ? navigate(ROUTES.BARRELS_AT_FARMER, { farmerId: holderId })
      : navigate(ROUTES.BARRELS_IN_CAR, { isOnline: true, userId: holderId })
  return (
    <SecondaryCard
      image={isAtFarmer ? FarmerImage : FullCarImage}
      photoUrl={photoUrl}
      title={barrelsCount}
      titleSuffix={locationTypeLabel(locationType)}
      subtitle={name}
      disabled={!hasScreen(isAtFarmer ? ROUTES.BARRELS_AT_FARMER : ROUTES.BARRELS_IN_CAR)}
      onPress={open}
      cardStyle={{ backgroundColor: colors.surfaceVariant }}
      imageStyle={isAtFarmer ? styles.farmer : styles.car}
    />
  )
}

const styles = StyleSheet.create({
  farmer: { width: 64, height: 64 },
  car: { width: 64, height: 44 },
})
