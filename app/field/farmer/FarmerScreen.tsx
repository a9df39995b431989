/*
 * Shows the visit at a farmer: the farmer's card, the number of barrels there, a badge for a
 * signed note and the next steps in the footer. Data and decisions come from useFarmerScreen,
 * while the footer reads its own through useFarmerActions. The dialogs are mounted here as sheets
 * and controlled by the hook.
 */
import { StyleSheet, View } from 'react-native'
import { Text } from 'react-native-paper'
import { FarmerInfoDialog } from '@/app/components/farmers'
import { GrnStatusBadge } from '@/app/components/notes'
import { hasScreen, navigate, ROUTES } from '@/app/core/routes'
import { styleTokens, useAppTheme } from '@/app/core/theme'
import { Screen, ScreenActions, ScreenScroll } from '@/app/frame/screen'
import { BackButton, CustomButton } from '@/app/kit/buttons'
import { ButtonRow } from '@/app/kit/buttons/ButtonRow'
import { SecondaryCard } from '@/app/kit/cards'
import { DialogModal } from '@/app/kit/dialogs'
import { CloseBarrelImage } from '@/app/kit/pictures'
import type { FarmerId } from '@/domain/registry'
import { FarmerBigCard } from './FarmerBigCard'
import { useFarmerActions } from './useFarmerActions'
import { useFarmerScreen } from './useFarmerScreen'

/** Where a driver is while at a farmer: every step of the visit begins and ends here. */
export function FarmerScreen() {
  const { copy, guard, load, isLoading, farmerId, grn, ...visit } = useFarmerScreen()
  const { colors } = useAppTheme()
  // The header button and the screen's own onBack share visit.leave; with different handlers, one
  // way back could skip the question about leaving. The barrels card is disabled only for a known
  // count of 0, so an unknown count can still be pressed. The badge reacts to a press only if the
  // app has the screen that shows the note.
  return (
    <Screen
      guard={guard}
      load={load}
      isLoading={isLoading}
      onBack={visit.leave}
      header={
        <View style={styles.header}>
          <BackButton label={copy.backButtonLabel} onBack={visit.leave} />
          <Text variant="headlineMedium" role="heading">
            {copy.title}
          </Text>
        </View>
      }
      footer={<FarmerScreenActionButtons farmerId={farmerId} />}
      sheets={
        <>
          <FarmerInfoDialog controller={visit.farmerInfo} />
          <DialogModal
            visible={visit.isAskingToLeave}
            icon="arrow-left"
            iconColor={colors.onSurface}
            {...copy.leaveDialog}
            onCancel={visit.stay}
            onConfirm={visit.goToFieldHome}
          />
        </>
      }
    >
      <ScreenScroll>
        <FarmerBigCard name={visit.name} image={visit.image} onPress={visit.showInfo} />
        <SecondaryCard
          image={CloseBarrelImage}
          title={visit.barrelsCount}
          subtitle={copy.barrelsAtFarmer}
          disabled={visit.barrelsCount === 0}
          onPress={() => navigate(ROUTES.BARRELS_AT_FARMER, { farmerId })}
        />
        {grn && (
          <GrnStatusBadge
            isManual={grn.isManualGrn()}
            manualNumber={grn.manualNumber}
            onPress={hasScreen(ROUTES.VIEW_GRN) ? () => navigate(ROUTES.VIEW_GRN, { farmerId }) : undefined}
          />
        )}
      </ScreenScroll>
    </Screen>
  )
}

/** The ways on from a farmer: two in a row, a third one below. */
function FarmerScreenActionButtons({ farmerId }: { farmerId: FarmerId }) {
  const { isReady, actions, hint } = useFarmerActions(farmerId)
  // Returning null in both cases keeps an empty action area off the screen.
  if (!isReady || actions.length === 0) return null
  // Three is the most there can be, because generating and viewing a note exclude each other. With
  // deliver, pick up and generate, the first two share the row and generate goes below. With one
  // action the row holds just that one, and buttons[2] is undefined, which React draws as nothing.
  const buttons = actions.map(action => <CustomButton key={action.label} {...action} />)
  return (
    <ScreenActions>
      {hint && <Text variant="titleMedium">{hint}</Text>}
      <ButtonRow>{buttons.slice(0, 2)}</ButtonRow>
      {buttons[2]}
    </ScreenActions>
  )
}

const styles = StyleSheet.create({
  header: { alignItems: 'flex-start', gap: styleTokens.spacing.md, padding: styleTokens.spacing.md },
})
