/*
 * Sums up the jute bags of a batch in a card with three counts and the weight so far. Counts and
 * weight come ready from the caller, and each press goes back to it through a callback. The
 * summary is one large touch area that leads to the full list. The buttons for finding and adding
 * a bag appear only if their callbacks are given.
 */
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native'
import { Text } from 'react-native-paper'
import { t } from '@/app/core/texts'
import { type AppTheme, Glyph, styleTokens, TOUCH_TARGET, useAppTheme } from '@/app/core/theme'
import { PillButton } from '@/app/kit/buttons/PillButton'
import { RoundIconButton } from '@/app/kit/buttons/RoundIconButton'
import { TouchArea } from '@/app/kit/buttons/TouchArea'
import { useJuteBagLabels } from './useJuteBagLabels'

type JuteBagsPanelProps = {
  /**
   * The three counts are shown as they come. Nothing here checks that they fit together, so the
   * caller has to take them from the same set of bags.
   */
  total: number
  sealed: number
  unweighed: number
  /**
   * In grams. The unit for display is chosen when the text is made.
   */
  weighedWeightInGrams: number
  onViewAll: () => void
  /**
   * Leaving out this callback or the next one takes away its button, which is how a caller offers
   * a panel for viewing only.
   */
  onFind?: () => void
  onAdd?: () => void
  style?: StyleProp<ViewStyle>
}

/** How far the bagging of a batch has come. */
export function JuteBagsPanel({
  weighedWeightInGrams,
  onViewAll,
  onFind,
  onAdd,
  style,
  ...counts
}: JuteBagsPanelProps) {
  const theme = useAppTheme()
  const styles = getStyles(theme)
  const copy = useJuteBagsPanelCopy()
  // `counts` gathers the props that the parameter list does not name: total, sealed and unweighed.
  // A prop added to the type lands there too until it is named. The line below the summary is
  // drawn only with the add button, which it sets apart.
  return (
    <View style={[styles.panel, style]}>
      <View style={styles.header}>
        <Glyph name="sack" size={20} color={theme.colors.onSurfaceVariant} />
        <Text variant="bodyLarge" role="heading" style={styles.title}>
          {copy.title}
        </Text>
        {onFind && <RoundIconButton glyph="magnify" label={copy.findLabel} onPress={onFind} />}
      </View>
      <TouchArea onPress={onViewAll} style={[styles.summary, onAdd && styles.lowerDivider]}>
        <View style={styles.counts}>
          <Count label={copy.totalLabel} count={counts.total} />
          <Count label={copy.sealedLabel} count={counts.sealed} />
          <Count label={copy.unweighedLabel} count={counts.unweighed} />
          <Glyph name="chevron-right" size={24} color={theme.colors.onSurface} />
        </View>
        <Text variant="bodyMedium" style={styles.muted}>
          {copy.weighedValue(weighedWeightInGrams)}
        </Text>
      </TouchArea>
      {onAdd && <PillButton glyph="plus" label={copy.addJuteBagCta} onPress={onAdd} />}
    </View>
  )
}

/**
 * Each count takes an equal part of the row, while the arrow behind them keeps its own size.
 */
function Count({ label, count }: { label: string; count: number }) {
  const styles = getStyles(useAppTheme())
  return (
    <View style={styles.count}>
      <Text variant="bodySmall" style={styles.muted}>
        {label}
      </Text>
      <Text variant="headlineMedium">{count}</Text>
    </View>
  )
}

/**
 * The find button borrows the title of the sheet for finding a bag, so both carry the same words
 * and change together.
 */
const useJuteBagsPanelCopy = () => {
  const { weightValue } = useJuteBagLabels()
  return {
    title: t('general.juteBags.panel.title'),
    findLabel: t('hub.batchProgress.findJuteBag.title'),
    totalLabel: t('general.juteBags.panel.totalLabel'),
    sealedLabel: t('general.juteBags.panel.sealedLabel'),
    unweighedLabel: t('general.juteBags.panel.unweighedLabel'),
    addJuteBagCta: t('general.juteBags.panel.addJuteBagCta'),
    weighedValue: (grams: number) => t('general.juteBags.panel.weighedValue', { weight: weightValue(grams) }),
  }
}

/**
 * The summary sets the border colour for both of its lines. `lowerDivider` adds only the width,
 * and so has to be used together with it.
 */
const getStyles = ({ colors }: AppTheme) =>
  StyleSheet.create({
    panel: {
      gap: styleTokens.spacing.normal,
      padding: styleTokens.spacing.md,
      borderRadius: styleTokens.radius.lg,
      backgroundColor: colors.surfaceContainer,
    },
    header: { flexDirection: 'row', alignItems: 'center', gap: styleTokens.spacing.sm, minHeight: TOUCH_TARGET },
    title: { flex: 1 },
    summary: {
      gap: styleTokens.spacing.sm,
      paddingVertical: styleTokens.spacing.normal,
      borderColor: colors.outlineVariant,
      borderTopWidth: 1,
    },
    lowerDivider: { borderBottomWidth: 1 },
    counts: { flexDirection: 'row', alignItems: 'center' },
    count: { flex: 1, alignItems: 'center' },
    muted: { textAlign: 'center', color: colors.onSurfaceVariant },
  })
