import { ScrollView, StyleSheet, View } from 'react-native'
import { Text } from 'react-native-paper'
import { useSafeAreaInsets } from 'react-native-safe-area-context'
import { BarrelsInCarCard } from '@/app/components/home-cards'
import { navigate, ROUTES } from '@/app/core/routes'
import { styleTokens, useAppTheme } from '@/app/core/theme'
import { useCurrentFacility } from '@/app/frame/queries'
import { CustomButton } from '@/app/kit/buttons'
import { ButtonRow } from '@/app/kit/buttons/ButtonRow'
import { StatusHeader } from '@/app/kit/headers/StatusHeader'
import { useHardwareBackButton } from '@/app/kit/keyboard'
import { RefreshControl } from '@/app/platform/RefreshControl'
import { useFacilityHome } from './useFacilityHome'
import { useFacilityHomeScreenCopy } from './useFacilityHomeScreenCopy'

const pickUp = () => navigate(ROUTES.FACILITY_PICKUP)
const deliver = () => navigate(ROUTES.FACILITY_DELIVER)
const showCar = () => navigate(ROUTES.BARRELS_IN_CAR, { isOnline: true })

/** Where a driver's trip begins and ends. */
export function FacilityHomeScreen() {
  const { facility } = useCurrentFacility()
  const copy = useFacilityHomeScreenCopy(facility?.name)
  const { colors } = useAppTheme()
  const insets = useSafeAreaInsets()
  const { ScreenGuardUI, isLoading, barrelsCount, refreshing, refresh, leave } = useFacilityHome()
  // Whoever goes back drives off, and the trip must not go unnoticed.
  useHardwareBackButton({ onPress: leave })

  return (
    <ScreenGuardUI isLoading={isLoading}>
      <View style={[styles.screen, { paddingTop: insets.top, backgroundColor: colors.background }]}>
        <StatusHeader onBack={leave} backLabel={copy.leaveLabel} />
        <ScrollView
          refreshControl={<RefreshControl refreshing={refreshing} onRefresh={refresh} />}
          contentContainerStyle={styles.content}
        >
          <View>
            <Text variant="headlineLarge" role="heading">
              {copy.titleLabel}
            </Text>
            <Text variant="titleMedium">{copy.subtitleLabel}</Text>
          </View>
          <BarrelsInCarCard barrelsCount={barrelsCount} onPress={showCar} />
        </ScrollView>
        <View style={[styles.actions, { paddingBottom: insets.bottom + styleTokens.spacing.md }]}>
          {barrelsCount ? (
            <>
              <Text variant="titleMedium">{copy.hintLabel}</Text>
              <ButtonRow>
                <CustomButton label={copy.pickupLabelSmall} onPress={pickUp} />
                <CustomButton label={copy.deliverLabel} onPress={deliver} />
              </ButtonRow>
            </>
          ) : (
            <CustomButton label={copy.pickupLabel} onPress={pickUp} />
          )}
        </View>
      </View>
    </ScreenGuardUI>
  )
}

const styles = StyleSheet.create({
  screen: { flex: 1 },
  content: { flexGrow: 1, gap: styleTokens.spacing.lg, padding: styleTokens.spacing.md },
  actions: { gap: styleTokens.spacing.normal, padding: styleTokens.spacing.md },
})
