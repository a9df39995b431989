/*
 * Shows a driver the barrel counts of the trip and offers the next visit, a synchronisation from
 * the menu and the way out. Data and actions come from useFieldHome, and its sync object feeds
 * both the menu item and the dialog. The menu and the dialog are passed as sheets, beside the
 * scrolled content and not inside it.
 */
import { StyleSheet, View } from 'react-native'
import { Text } from 'react-native-paper'
import { BarrelsDeliveredCard, BarrelsInCarCard } from '@/app/components/home-cards'
import { navigate, ROUTES } from '@/app/core/routes'
import { LoadFailed, Screen, ScreenActions, ScreenScroll } from '@/app/frame/screen'
import { CustomButton } from '@/app/kit/buttons'
import { ButtonRow } from '@/app/kit/buttons/ButtonRow'
import { IconButton } from '@/app/kit/buttons/IconButton'
import { DropdownMenu, useDropdownMenu } from '@/app/kit/controls'
import { StatusHeader } from '@/app/kit/headers/StatusHeader'
import { FieldSyncDialog } from './FieldSyncDialog'
import { useFieldHome } from './useFieldHome'

/**
 * The targets depend on no state of the component, so these handlers stand outside it and stay the
 * same functions across renders.
 */
const showCar = () => navigate(ROUTES.BARRELS_IN_CAR, { isOnline: false })
const showDelivered = () => navigate(ROUTES.DELIVERED_BARRELS, { isOnline: false })
const visitFarmer = () => navigate(ROUTES.VISIT_FARMER)

/** Where a driver is between two farmers. */
export function FieldHomeScreen() {
  const { copy, guard, isLoading, sync, counts, inCarCount, deliveredCount, leave } = useFieldHome()
  // The menu is placed by the View that carries anchorRef. That View needs collapsable={false},
  // because Android may otherwise flatten a View that only does layout, and the ref would have no
  // native view to measure.
  const menu = useDropdownMenu()
  // The failure notice and the cards have separate conditions: when a reload fails while an
  // earlier answer is still held, the notice stands above the cards. The notice is held back while
  // counts are loading, so a retry does not show the old failure.
  return (
    <Screen
      guard={guard}
      isLoading={isLoading}
      header={<StatusHeader onBack={leave} backLabel={copy.leaveLabel} />}
      onBack={leave}
      footer={
        <ScreenActions>
          <CustomButton label={copy.visitFarmerLabel} onPress={visitFarmer} />
        </ScreenActions>
      }
      sheets={
        <>
          <DropdownMenu
            isOpen={menu.isOpen}
            anchor={menu.anchor}
            items={[{ label: copy.synchronizeLabel, onPress: sync.synchronize }]}
            onDismiss={menu.close}
          />
          <FieldSyncDialog {...sync} />
        </>
      }
    >
      <ScreenScroll>
        <View>
          <View style={styles.titleRow}>
            <Text variant="headlineLarge" role="heading" style={styles.title}>
              {copy.title}
            </Text>
            <View ref={menu.anchorRef} collapsable={false}>
              <IconButton glyph="dots-vertical" label="More" onPress={menu.open} />
            </View>
          </View>
          <Text variant="titleMedium">{copy.subtitle}</Text>
        </View>
        {counts.error && !counts.loading && <LoadFailed isCompact load={counts} />}
        {counts.hasAnswer && (
          <ButtonRow>
            <BarrelsInCarCard barrelsCount={inCarCount} onPress={showCar} />
            <BarrelsDeliveredCard barrelsCount={deliveredCount} onPress={showDelivered} />
          </ButtonRow>
        )}
      </ScreenScroll>
    </Screen>
  )
}

const styles = StyleSheet.create({
  titleRow: { flexDirection: 'row', alignItems: 'flex-start' },
  title: { flex: 1 },
})
