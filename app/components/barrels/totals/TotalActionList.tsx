/*
 * Computes the totals of the scanned barrels and shows them above the confirming button. Count,
 * litres and the optional weight are worked out anew from `barrels` on each render, so no sum is
 * stored that could go stale. `TotalList` sits on top with the rows for each size or the caller's
 * children, followed by a divider, the totals line and the button.
 */
import type { ReactNode } from 'react'
import { StyleSheet, View } from 'react-native'
import { Text } from 'react-native-paper'
import { t } from '@/app/core/texts'
import { type AppTheme, Glyph, styleTokens, useAppTheme } from '@/app/core/theme'
import { CustomButton } from '@/app/kit/buttons'
import { useKeyboardInset } from '@/app/kit/keyboard'
import { type Barrels, calculateVolumeTotalLitres, calculateWeightTotalKg } from '../collections'
import { approximateMark, TOTALS_SEPARATOR, type WhichVolume, type WhichWeight } from '../measures'
import { TotalList } from './TotalList'

type TotalActionListProps = {
  barrels: Barrels
  children?: ReactNode
  /** Shows a row for each size, as soon as there is a barrel. */
  withDetails?: boolean
  withVolume: WhichVolume
  /**
   * Without it the totals line ends after the litres.
   */
  withWeight?: WhichWeight
  confirmCtaLabel: string
  isCTADisabled?: boolean
  onConfirm: () => void
}

/** The foot of a scanning screen: what the list adds up to, and the button that ends the work. */
export function TotalActionList({
  barrels,
  children,
  withDetails = false,
  withVolume,
  withWeight,
  confirmCtaLabel,
  isCTADisabled,
  onConfirm,
}: TotalActionListProps) {
  const theme = useAppTheme()
  const styles = getStyles(theme)
  const { bottomInset } = useKeyboardInset()
  const hasBarrels = barrels.length > 0
  // With details, an empty list hides the whole block, children included; without details, the
  // children alone decide. `TotalList` is thus not rendered when it would only add an empty gap.
  const hasBlock = withDetails ? hasBarrels : Boolean(children)
  // `find` yields a collection here, hence `.length`. A barrel without a harvest gives `undefined`
  // and is not counted; any other value of the status is.
  const escalated = barrels.find(({ harvest }) => harvest?.escalationStatus !== undefined).length

  // The separator belongs to the weight's string, so without a weight no stray gap follows the
  // litres: either 25 L alone, or 25 L, the separator and 123.456 kg.
  const litres = t('common.liters', { count: calculateVolumeTotalLitres(barrels, withVolume) })
  const weight = withWeight
    ? TOTALS_SEPARATOR +
      approximateMark(withWeight) +
      t('common.weight', { count: calculateWeightTotalKg(barrels, withWeight) })
    : ''

  // The bottom padding is the larger of spacing and inset, not their sum, so an inset of 0 leaves
  // the usual spacing. The divider needs something on both sides: children above an empty list get
  // none.
  return (
    <View style={[styles.foot, { paddingBottom: Math.max(styleTokens.spacing.md, bottomInset) }]}>
      {hasBlock && (
        <TotalList
          barrels={barrels}
          withDetails={withDetails}
          withWeight={withWeight}
          barrelsColor={theme.colors.secondary}
        >
          {children}
        </TotalList>
      )}
      {hasBlock && hasBarrels && <View style={styles.divider} />}
      <View style={styles.totals}>
        <Text variant="titleLarge" style={styles.total}>
          {t('common.barrels', { count: barrels.length })}
        </Text>
        {escalated > 0 && (
          <View style={styles.escalated}>
            <Glyph name="alert-circle-outline" size={20} color={theme.colors.error} />
            <Text variant="titleLarge" style={[styles.total, { color: theme.colors.error }]}>
              {escalated}
            </Text>
          </View>
        )}
        <Text variant="titleLarge" style={[styles.total, styles.amount]}>
          {litres}
          {weight}
        </Text>
      </View>
      <CustomButton label={confirmCtaLabel} isDisabled={isCTADisabled} onPress={onConfirm} />
    </View>
  )
}

/**
 * `amount` takes the rest of the row and so pushes litres and weight to the right edge.
 */
const getStyles = ({ colors }: AppTheme) =>
  StyleSheet.create({
    foot: {
      gap: styleTokens.spacing.normal,
      paddingTop: styleTokens.spacing.normal,
      paddingHorizontal: styleTokens.spacing.md,
      borderTopLeftRadius: styleTokens.radius.lg,
      borderTopRightRadius: styleTokens.radius.lg,
      backgroundColor: colors.surfaceContainerLowest,
      ...styleTokens.shadow[3],
    },
    divider: { height: 1, backgroundColor: colors.outlineVariant },
    totals: { flexDirection: 'row', alignItems: 'center', gap: styleTokens.spacing.sm },
    total: { fontWeight: '700' },
    escalated: { flexDirection: 'row', alignItems: 'center', gap: styleTokens.spacing.xs },
    amount: { flex: 1, textAlign: 'right' },
  })
