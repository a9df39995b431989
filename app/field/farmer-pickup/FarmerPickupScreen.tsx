/*
 * Lays out the farmer's cards above the list of pick-up choices, while useFarmerPickup decides
 * where a choice leads.
 */
import { BarrelsTypeList } from '@/app/components/barrels/BarrelsTypeList'
import { Screen, ScreenScroll } from '@/app/frame/screen'
import { FarmerPickupDetailsCards } from './FarmerPickupDetailsCards'
import { useFarmerPickup } from './useFarmerPickup'

/** Where a driver chooses what to take along from a farmer. */
export function FarmerPickupScreen() {
  // load brings the farmer, and isLoading follows the farms, whose number must be known before a
  // card can lead to the right screen.
  const { copy, guard, load, isLoading, cards, showBarrels } = useFarmerPickup()
  return (
    <Screen guard={guard} load={load} isLoading={isLoading} title={copy.title} subtitle={copy.subtitle}>
      {farmer =>
        farmer && (
          <ScreenScroll style={{ justifyContent: 'space-between', paddingTop: 0 }}>
            <FarmerPickupDetailsCards farmer={farmer} onBarrelsCardPress={showBarrels} />
            <BarrelsTypeList title={copy.question} cards={cards} />
          </ScreenScroll>
        )
      }
    </Screen>
  )
}
