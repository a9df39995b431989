/*
 * Shows a signed note with its price, signature and the farms it covers, and offers to print it
 * again. useViewGRN loads the note, while the farmer's name and photo come from hooks of their own
 * and may arrive at another time. The content is drawn by a function that Screen calls with the
 * note; the footer stands outside of it and reads the same result from load. Whether there is a
 * signature and something covered decides if the one button prints or closes.
 */
import { useIsFocused, useNavigation } from '@react-navigation/native'
import type { StackNavigationProp } from '@react-navigation/stack'
import { StyleSheet, View } from 'react-native'
import { Text } from 'react-native-paper'
import { useFarmer, useFarmerPhoto } from '@/app/components/farmers'
import { FarmerCard } from '@/app/components/home-cards'
import { GrnStatusBadge } from '@/app/components/notes'
import { amountText } from '@/app/components/notes/amountText'
import { ROUTES, type RouteParams, useRouteParams } from '@/app/core/routes'
import { t } from '@/app/core/texts'
import { styleTokens, useAppTheme } from '@/app/core/theme'
import { useFormatDate } from '@/app/frame/dates'
import { useScreenGuard } from '@/app/frame/guard'
import { Hint, Screen, ScreenActions, ScreenScroll } from '@/app/frame/screen'
import { CustomButton } from '@/app/kit/buttons'
import { FarmSummary } from './FarmSummary'
import { SignatureCard } from './SignatureCard'
import { useViewGRN } from './useViewGRN'

/**
 * Given to useFarmer in place of a way back, so a farmer who can't be found doesn't close the
 * note.
 */
const stay = () => {}

/** A note that was signed, as the handset keeps it. */
export function FarmerViewGRNScreen() {
  const { farmerId, grnId } = useRouteParams(ROUTES.VIEW_GRN)
  const { colors } = useAppTheme()
  const navigation = useNavigation<StackNavigationProp<RouteParams>>()
  // One flag for all three hooks, so farmer, photo and note are tied to the screen's focus
  // together.
  const runWhen = useIsFocused()
  const guard = useScreenGuard({ isOnline: false, requestGeolocation: false })
  // An old note is read when its farmer has left, too.
  const { farmer } = useFarmer({ farmerId, runWhen, goBack: stay })
  const photo = useFarmerPhoto({ farmer, runWhen })
  const load = useViewGRN({ farmerId, grnId, runWhen })
  const { formatDate } = useFormatDate()
  const copy = useFarmerViewGRNScreenCopy()
  // Empty until the farmer is there; the card and the signature are drawn without waiting for the
  // name.
  const farmerName = farmer?.name.getFullName() ?? ''
  const viewed = load.result

  // The empty object lets this run before the note has loaded; all three are undefined then, and
  // the button can't print.
  const { id, pricePerDryKg, signature } = viewed?.grn ?? {}
  // When two people had it signed for the same barrels, these belong to the first note.
  const coversNothing = viewed?.covered?.farms.length === 0
  // coversNothing is true only for a known, empty list. When covered is missing, the comparison is
  // undefined === 0 and thus false, so a signed note can still be printed though its farms are
  // unknown.
  const isPrintable = Boolean(signature) && !coversNothing
  // The grnId is what makes useGrnPrint load this note; without it the same route would sign a new
  // one. The price goes along as a plain number.
  const print = () => {
    if (!id || !pricePerDryKg || !signature) return
    // Always a new screen: another note's may still be open further down.
    navigation.push(ROUTES.GRN_PRINT, { farmerId, pricePerDryKg: pricePerDryKg.amountAsFloat(), signature, grnId: id })
  }

  // The total appears only when the covered farms are known and not empty. Until the note has
  // loaded, the button reads as close and is disabled. Each farm's name serves as its key, so
  // there must be one entry per name, as collectFarmSummaries makes them.
  return (
    <Screen
      guard={guard}
      title={copy.headerTitle}
      load={load}
      failedLabel={copy.failedToLoadLabel}
      footer={
        <View style={{ borderTopWidth: 1, borderColor: colors.outlineVariant }}>
          <ScreenActions>
            {viewed?.covered && !coversNothing && (
              <View style={styles.row}>
                <Text variant="titleLarge" style={styles.bold}>
                  {copy.totalPriceLabel}
                </Text>
                <Text variant="titleLarge" style={styles.bold}>
                  {amountText(viewed.covered.totalPrice)}
                </Text>
              </View>
            )}
            <CustomButton
              label={isPrintable ? copy.printCtaLabel : copy.closeCtaLabel}
              isDisabled={!viewed}
              onPress={isPrintable ? print : navigation.goBack}
            />
          </ScreenActions>
        </View>
      }
    >
      {note =>
        note && (
          <ScreenScroll style={styles.content}>
            <FarmerCard name={farmerName} image={photo} />
            <GrnStatusBadge isManual={note.grn.isManualGrn()} manualNumber={note.grn.manualNumber} />
            <View style={styles.row}>
              <Text variant="bodyLarge">{copy.priceLabel}</Text>
              <Text variant="titleMedium" style={styles.bold}>
                {amountText(note.grn.pricePerDryKg)}
              </Text>
            </View>
            {note.grn.signature && (
              <SignatureCard
                signature={note.grn.signature}
                farmerName={farmerName}
                signedAt={formatDate(note.grn.signedAt, 'LLL dd, yyyy HH:mm') ?? ''}
              />
            )}
            {note.covered?.farms.map(farm => (
              <FarmSummary key={farm.farmName} {...farm} />
            ))}
            {coversNothing && <Hint text={copy.noBarrelsHint} />}
          </ScreenScroll>
        )
      }
    </Screen>
  )
}

/**
 * The total's label is shared with the texts of farmerFormGRN, so a change there shows up here
 * too.
 */
const useFarmerViewGRNScreenCopy = () => ({
  headerTitle: t('field.viewGrn.headerTitle'),
  priceLabel: t('field.viewGrn.priceLabel'),
  totalPriceLabel: t('field.farmerFormGRN.totalPriceLabel'),
  closeCtaLabel: t('field.viewGrn.closeCta'),
  printCtaLabel: t('field.viewGrn.printCta'),
  noBarrelsHint: t('field.viewGrn.noBarrelsHint'),
  failedToLoadLabel: t('field.viewGrn.failedToLoadLabel'),
})

/**
 * The row style serves the price in the content and the total in the footer alike; a change moves
 * both.
 */
const styles = StyleSheet.create({
  // The farmer's card stays in its place when the screen that prints comes.
  content: { paddingTop: 0 },
  // A sum in large letters stands below its label.
  row: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    justifyContent: 'space-between',
    alignItems: 'center',
    columnGap: styleTokens.spacing.normal,
  },
  bold: { fontWeight: '700' },
})
