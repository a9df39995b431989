/*
 * Draws a column of weights with their sum beneath, for reading and not for typing. The rows sit
 * in a scrolling list of limited height, while the total stands outside it and so stays in view
 * however many rows there are. Rows and total go through the same line component, which keeps
 * their columns aligned. A press hands the batch id of the row to the caller, which decides what
 * happens next.
 */
import { ScrollView, type StyleProp, StyleSheet, type TextStyle, View } from 'react-native'
import { Text } from 'react-native-paper'
import { t } from '@/app/core/texts'
import { Glyph, styleTokens, TOUCH_TARGET, useAppTheme } from '@/app/core/theme'
import { TouchArea } from '@/app/kit/buttons/TouchArea'
import type { BatchId } from '@/domain/processing'
import { useJuteBagLabels } from '../useJuteBagLabels'

/**
 * A missing weight is shown as 0 grams, and a missing batch id makes the row plain text. The key
 * has to be unique among the rows, since React tells them apart by it.
 */
type WeightRow = { key: string; label: string; weightInGrams?: number; batchId?: BatchId }

type JuteBagWeightsProps = {
  rows: readonly WeightRow[]
  /**
   * Shown as given and not added up from the rows, so the caller has to keep the two in step.
   */
  totalInGrams: number
  /** Without it no row can be pressed. */
  onRowPress?: (batchId: BatchId) => void
}

/** The height from which the shares of a bag scroll. */
export const ROWS_MAX_HEIGHT = 240
const CHEVRON_SIZE = 20

/** What each batch put into a jute bag. */
export function JuteBagWeights({ rows, totalInGrams, onRowPress }: JuteBagWeightsProps) {
  const copy = useJuteBagWeightsCopy()
  // The weights line up, also of rows that lead nowhere.
  const hasChevronColumn = onRowPress !== undefined && rows.some(({ batchId }) => batchId)
  return (
    <View>
      <Text variant="titleMedium" role="heading" style={styles.bold}>
        {copy.title}
      </Text>
      <ScrollView style={styles.list} nestedScrollEnabled>
        {rows.map(({ key, batchId, ...row }) => {
          // Needs both a batch and a handler. The batch id is taken out of the row before the
          // spread, so the line learns of it only through this closure.
          const onPress = batchId && onRowPress ? () => onRowPress(batchId) : undefined
          return <WeightLine key={key} {...row} hasChevronColumn={hasChevronColumn} onPress={onPress} />
        })}
      </ScrollView>
      <WeightLine
        label={copy.totalLabel}
        weightInGrams={totalInGrams}
        weightStyle={styles.bold}
        hasChevronColumn={hasChevronColumn}
      />
    </View>
  )
}

type WeightLineProps = {
  label: string
  weightInGrams?: number
  weightStyle?: StyleProp<TextStyle>
  hasChevronColumn: boolean
  onPress?: () => void
}

function WeightLine({ label, weightInGrams = 0, weightStyle, hasChevronColumn, onPress }: WeightLineProps) {
  const { colors } = useAppTheme()
  const { weightValue } = useJuteBagLabels()
  // Built once because the same content goes into either a plain view or a touch area. With one
  // pressable row among three, all three and the total reserve the 20 wide chevron column, but
  // just that one row fills it.
  const line = (
    <>
      <Text variant="bodyLarge" style={styles.label}>
        {label}
      </Text>
      <Text variant="bodyLarge" style={weightStyle}>
        {weightValue(weightInGrams)}
      </Text>
      {hasChevronColumn && (
        <View style={styles.chevron}>
          {onPress && <Glyph name="chevron-right" size={CHEVRON_SIZE} color={colors.onSurfaceVariant} />}
        </View>
      )}
    </>
  )
  // Lines without a handler, the total among them, skip the minimum touch height and are as high
  // as their text and padding.
  if (!onPress) return <View style={styles.line}>{line}</View>
  return (
    <TouchArea onPress={onPress} style={[styles.line, styles.pressable]}>
      {line}
    </TouchArea>
  )
}

const useJuteBagWeightsCopy = () => ({
  title: t('general.juteBags.juteBag.weightTitle'),
  totalLabel: t('general.juteBags.juteBag.totalLabel'),
})

const styles = StyleSheet.create({
  bold: { fontWeight: '700' },
  list: { maxHeight: ROWS_MAX_HEIGHT },
  line: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: styleTokens.spacing.sm,
    paddingVertical: styleTokens.spacing.sm,
  },
  pressable: { minHeight: TOUCH_TARGET },
  label: { flex: 1 },
  chevron: { width: CHEVRON_SIZE },
})
