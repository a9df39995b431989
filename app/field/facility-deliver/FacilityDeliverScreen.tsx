/*
 * Offers one card for filled barrels and one for those without cocoa, each leading to its own
 * delivery screen. The counts are taken while the screen is focused, so the cards fit the car
 * again when a driver comes back from one delivery to do the other.
 */
import { useIsFocused } from '@react-navigation/native'
import { BarrelsTypeList } from '@/app/components/barrels/BarrelsTypeList'
import { navigate, ROUTES } from '@/app/core/routes'
import { t } from '@/app/core/texts'
import { useScreenGuard } from '@/app/frame/guard'
import { useCurrentFacility } from '@/app/frame/queries'
import { Screen, ScreenScroll } from '@/app/frame/screen'
import { BarrelEmptyImage, BarrelFilledImage } from '@/app/kit/pictures'
import { useBarrelsInCarCount } from '../facility-home/useBarrelsInCarCount'

/**
 * A function rather than a constant, so that the texts are looked up at render and not when the
 * module loads.
 */
const filled = () => ({
  image: BarrelFilledImage,
  title: t('facility.deliverBarrels.barrelsTypeList.filled'),
  subtitle: t('field.farmerPickup.cards.filledSubtitle'),
  onPress: () => navigate(ROUTES.FACILITY_DELIVER_FILLED),
})
const empty = () => ({
  image: BarrelEmptyImage,
  title: t('field.farmerPickup.cards.empty'),
  subtitle: t('field.farmerPickup.cards.emptySubtitle'),
  onPress: () => navigate(ROUTES.FACILITY_DELIVER_EMPTY),
})

/** What the car holds, by the kinds that are returned apart. What could not be counted may be there. */
const useCards = () => {
  const car = useBarrelsInCarCount({ triggerWhen: useIsFocused() })
  // No cards until the first answer, as every missing count would otherwise look like one that
  // failed.
  if (!car.hasAnswer) return []
  const cards = car.filledBarrelsCount === 0 ? [] : [filled()]
  // Empty and dirty share a card, which goes only if both counts are exactly 0. With 0 empty and
  // an unknown number of dirty barrels it stays.
  return car.emptyBarrelsCount === 0 && car.dirtyBarrelsCount === 0 ? cards : [...cards, empty()]
}

/** Where a driver who is back at the facility chooses what to return. */
export function FacilityDeliverScreen() {
  const guard = useScreenGuard({ isOnline: false, requestGeolocation: false })
  const { facilityLabel } = useCurrentFacility()
  return (
    <Screen guard={guard} title={t('facility.deliverBarrels.headerTitle')} subtitle={facilityLabel}>
      <ScreenScroll>
        <BarrelsTypeList title={t('facility.deliverBarrels.barrelsTypeList.title')} cards={useCards()} />
      </ScreenScroll>
    </Screen>
  )
}
