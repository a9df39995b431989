/*
 * Shows a note on its way to paper: the farmer's card on top, a status panel below. useGrnPrint
 * does the work and hands over a status, a failure text if something went wrong, and two actions;
 * what is drawn follows from these. A spinner turns during Saving and Printing, then Printed
 * brings the outcome and the footer's buttons together. No press starts the work, since the hook
 * begins by itself once the screen is mounted.
 */
import { StyleSheet, View } from 'react-native'
import { Text } from 'react-native-paper'
import { useFarmer, useFarmerPhoto } from '@/app/components/farmers'
import { FarmerCard } from '@/app/components/home-cards'
import { t } from '@/app/core/texts'
import { Glyph, styleTokens, useAppTheme } from '@/app/core/theme'
import { useScreenGuard } from '@/app/frame/guard'
import { Screen, ScreenActions } from '@/app/frame/screen'
import { CustomButton } from '@/app/kit/buttons'
import { ErrorText } from '@/app/kit/forms'
import { Spinner } from '@/app/kit/motion/Spinner'
import { useHasStood } from '@/app/kit/sheets'
import { GrnPrintStatus, useGrnPrint } from './useGrnPrint'

/**
 * Does nothing on purpose: given to useFarmer as goBack, it keeps the screen open when that hook
 * would leave.
 */
const stay = () => {}
const STATUS_ICON_SIZE = 48

/** Where a note is saved and comes out of the printer. */
export function GrnPrintScreen() {
  const guard = useScreenGuard({ isOnline: false, requestGeolocation: false })
  // printAgain is undefined until a note has been signed or loaded, so after a failed save the
  // only way on is to leave. A failure comes only together with Printed.
  const { farmerId, status, failure, printAgain, leave } = useGrnPrint()
  // An old note is printed for a farmer who left, too.
  const { farmer } = useFarmer({ farmerId, goBack: stay })
  const photo = useFarmerPhoto({ farmer })
  const copy = useGrnPrintScreenCopy()
  return (
    <Screen
      guard={guard}
      title={copy.headerTitle}
      onBack={leave}
      footer={status === GrnPrintStatus.Printed && <PrintedActions printAgain={printAgain} leave={leave} />}
    >
      <View style={styles.content}>
        <FarmerCard name={farmer?.name.getFullName() ?? ''} image={photo} />
        <View role="status" style={styles.panel}>
          {status === GrnPrintStatus.Printed ? (
            <Outcome failure={failure} />
          ) : (
            <>
              <Spinner />
              <Text variant="headlineSmall">
                {status === GrnPrintStatus.Saving ? copy.savingLabel : copy.printingLabel}
              </Text>
            </>
          )}
        </View>
      </View>
    </Screen>
  )
}

/**
 * Taken from the hook's own result, so printAgain stays optional here as it is there.
 */
type PrintedActionsProps = Pick<ReturnType<typeof useGrnPrint>, 'printAgain' | 'leave'>

/**
 * Mounted only while the status is Printed. Printing again takes it off the screen, so the wait
 * before the continue button wakes starts anew after each attempt.
 */
function PrintedActions({ printAgain, leave }: PrintedActionsProps) {
  const copy = useGrnPrintScreenCopy()
  // Where the note was signed, "Print GRN" lies in the same place: a slow second tap would leave what nobody has read.
  const hasStood = useHasStood(1_000)
  return (
    <ScreenActions>
      <CustomButton label={copy.printAgainCtaLabel} variant="secondary" isDisabled={!printAgain} onPress={printAgain} />
      <CustomButton label={copy.continueCtaLabel} isDisabled={!hasStood} onPress={leave} />
    </ScreenActions>
  )
}

function Outcome({ failure }: { failure?: string }) {
  const { colors } = useAppTheme()
  const { printedLabel } = useGrnPrintScreenCopy()
  // Only undefined means success. Printed alone doesn't, as it is also the status after a failed
  // save, load or print.
  if (failure === undefined) {
    return (
      <>
        <Glyph name="check-circle-outline" size={STATUS_ICON_SIZE} color={colors.primary} />
        <Text variant="headlineSmall">{printedLabel}</Text>
      </>
    )
  }
  return (
    <>
      <Glyph name="alert-circle-outline" size={STATUS_ICON_SIZE} color={colors.error} />
      <ErrorText error={failure} variant="titleMedium" />
    </>
  )
}

const useGrnPrintScreenCopy = () => ({
  headerTitle: t('field.grnPrint.headerTitle'),
  savingLabel: t('field.grnPrint.savingLabel'),
  printingLabel: t('field.grnPrint.printingLabel'),
  printedLabel: t('field.grnPrint.printedLabel'),
  printAgainCtaLabel: t('field.grnPrint.printAgainCta'),
  continueCtaLabel: t('field.grnPrint.continueCta'),
})

/**
 * Both content and panel stretch, so the status stands in the middle of the room that the farmer's
 * card leaves.
 */
const styles = StyleSheet.create({
  content: { flex: 1, paddingHorizontal: styleTokens.spacing.md },
  panel: {
    flex: 1,
    justifyContent: 'center',
    alignItems: 'center',
    gap: styleTokens.spacing.md,
    padding: styleTokens.spacing.md,
  },
})
