/*
 * Sums the barrels, turns the typed price into an offer and shows what the farmer would get.
 * Everything but the typed text is worked out anew on each render, so a changed fill level or
 * price moves the total at once. With no valid offer there is no total and the button is disabled,
 * so `onConfirm` gets only prices that `readHarvestOffer` accepted.
 */
import { useState } from 'react'
import { StyleSheet, View } from 'react-native'
import { Text } from 'react-native-paper'
import { calculateVolumeTotalLitres, calculateWeightTotalKg, WhichVolume, WhichWeight } from '@/app/components/barrels'
import { t } from '@/app/core/texts'
import { type AppTheme, styleTokens, useAppTheme } from '@/app/core/theme'
import { CustomButton } from '@/app/kit/buttons'
import { TextField } from '@/app/kit/forms'
import { useKeyboardInset } from '@/app/kit/keyboard'
import type { BarrelCollection } from '@/domain/collection'
import type { Facility } from '@/domain/kernel'
import { readHarvestOffer } from './harvestOffer'

type PriceSummaryInputProps = {
  /** What the note will cover. */
  barrels: BarrelCollection
  /**
   * Missing until it is loaded. It brings the currency, so until then no price can be read.
   */
  facility?: Facility
  /**
   * Gets the price in whole currency units, as typed: 12.5 and not the 1250 that the money object
   * holds as its amount.
   */
  onConfirm: (pricePerDryKg: number) => void
}

/** The foot of the form: what the harvests add up to, the price for a kilogram, and what the farmer gets. */
export function PriceSummaryInput({ barrels, facility, onConfirm }: PriceSummaryInputProps) {
  const styles = getStyles(useAppTheme())
  const copy = usePriceSummaryInputCopy()
  // The keyboard's inset goes on the outer view and lifts the whole foot. The bottom inset goes
  // inside it, where the larger of inset and normal spacing wins, so the two don't add up.
  const { keyboardInset, bottomInset } = useKeyboardInset()
  // The raw text, not a number: a field bound to a parsed value would lose the dot of "12." before
  // the next digit is typed.
  const [typedPrice, setTypedPrice] = useState('')

  // The weight on display is also the one that is multiplied, so the total can be checked against
  // what the screen says. Barrels of 50 and 30 litres that come to 26.4 kg dry give 330 at a price
  // of 12.5.
  const dryKg = calculateWeightTotalKg(barrels, WhichWeight.Dry)
  // Undefined without a facility, without barrels, or while the text is no price above zero.
  // Total, disabled state and press handler all hang on this one value, so they can't contradict
  // each other.
  const offer = facility && barrels.length > 0 ? readHarvestOffer(typedPrice, dryKg, facility) : undefined
  return (
    <View style={{ paddingBottom: keyboardInset }}>
      <View style={[styles.foot, { paddingBottom: Math.max(styleTokens.spacing.md, bottomInset) }]}>
        <View style={styles.row}>
          <Text variant="titleMedium" style={styles.first}>
            {t('common.barrels', { count: barrels.length })}
          </Text>
          <Text variant="titleMedium">
            {t('common.liters', { count: calculateVolumeTotalLitres(barrels, WhichVolume.Harvest) })}
          </Text>
          <Text variant="titleMedium">{t('common.weight', { count: dryKg })}</Text>
        </View>
        <View style={styles.row}>
          <Text variant="bodyLarge" style={styles.first}>
            {copy.priceLabel}
          </Text>
          <TextField
            aria-label={copy.priceLabel}
            inputMode="decimal"
            isDense
            value={typedPrice}
            onChangeText={setTypedPrice}
            style={styles.price}
          />
          <Text variant="titleMedium">{facility?.currency}</Text>
        </View>
        <View style={styles.divider} />
        <View style={styles.row}>
          <Text variant="titleLarge" style={[styles.first, styles.total]}>
            {copy.totalPriceTitleLabel}
          </Text>
          <Text variant="titleLarge" style={styles.total}>
            {offer && `${offer.total.amountAsFloat()} ${offer.total.currencyCode}`}
          </Text>
        </View>
        <CustomButton
          label={copy.confirmButtonLabel}
          isDisabled={!offer}
          onPress={offer && (() => onConfirm(offer.pricePerDryKg.amountAsFloat()))}
        />
      </View>
    </View>
  )
}

const usePriceSummaryInputCopy = () => ({
  priceLabel: t('field.farmerFormGRN.priceLabel'),
  totalPriceTitleLabel: t('field.farmerFormGRN.totalPriceLabel'),
  confirmButtonLabel: t('field.farmerFormGRN.signGrnButtonLabel'),
})

/**
 * A function, because the colours come from the theme. In each row the part with `first` takes the
 * space that is left and pushes the rest to the right edge.
 */
const getStyles = ({ colors }: AppTheme) =>
  StyleSheet.create({
    foot: {
      gap: styleTokens.spacing.sm,
      paddingTop: styleTokens.spacing.normal,
      paddingHorizontal: styleTokens.spacing.md,
      borderTopLeftRadius: styleTokens.radius.lg,
      borderTopRightRadius: styleTokens.radius.lg,
      backgroundColor: colors.surfaceContainerLowest,
      ...styleTokens.shadow[3],
    },
    row: { flexDirection: 'row', alignItems: 'center', gap: styleTokens.spacing.normal },
    first: { flex: 1 },
    price: { width: 128 },
    divider: { height: 1, backgroundColor: colors.outlineVariant },
    total: { fontWeight: '700' },
  })
