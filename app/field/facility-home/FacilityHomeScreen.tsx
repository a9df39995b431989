/*
 * Shows a driver at the facility how many barrels the car holds and offers pickup, delivery and
 * the way out. Pickup is offered in every state, delivery only when the hook allows it. Navigation
 * to the other screens is plain, while leaving goes through the hook, as it has to start the trip
 * first.
 */
import { View } from 'react-native'
import { Text } from 'react-native-paper'
import { BarrelsInCarCard } from '@/app/components/home-cards'
import { navigate, ROUTES } from '@/app/core/routes'
import { Screen, ScreenActions, ScreenScroll } from '@/app/frame/screen'
import { CustomButton } from '@/app/kit/buttons'
import { ButtonRow } from '@/app/kit/buttons/ButtonRow'
import { StatusHeader } from '@/app/kit/headers/StatusHeader'
import { useFacilityHome } from './useFacilityHome'

const pickUp = () => navigate(ROUTES.FACILITY_PICKUP)
const deliver = () => navigate(ROUTES.FACILITY_DELIVER)
const showCar = () => navigate(ROUTES.BARRELS_IN_CAR, { isOnline: true })

/** Where a driver's trip begins and ends. Whoever goes back drives off, and the trip must not go unnoticed. */
export function FacilityHomeScreen() {
  const { copy, guard, isLoading, barrelsCount, canDeliver, leave } = useFacilityHome()
  // With something to return, two smaller buttons stand side by side under a hint. Otherwise, also
  // while the count is still unknown, pickup is the single button.
  const actions = canDeliver ? (
    <>
      <Text variant="titleMedium">{copy.hintLabel}</Text>
      <ButtonRow>
        <CustomButton label={copy.pickupLabelSmall} onPress={pickUp} />
        <CustomButton label={copy.deliverLabel} onPress={deliver} />
      </ButtonRow>
    </>
  ) : (
    <CustomButton label={copy.pickupLabel} onPress={pickUp} />
  )

  // The same leave handler is given to the header and to the screen's own onBack, so that neither
  // way back skips the start of the trip.
  return (
    <Screen
      guard={guard}
      isLoading={isLoading}
      header={<StatusHeader onBack={leave} backLabel={copy.leaveLabel} />}
      onBack={leave}
      footer={<ScreenActions>{actions}</ScreenActions>}
    >
      <ScreenScroll refresh={guard}>
        <View>
          <Text variant="headlineLarge" role="heading">
            {copy.titleLabel}
          </Text>
          <Text variant="titleMedium">{copy.subtitleLabel}</Text>
        </View>
        <BarrelsInCarCard barrelsCount={barrelsCount} onPress={showCar} />
      </ScreenScroll>
    </Screen>
  )
}
