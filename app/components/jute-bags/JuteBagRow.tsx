/*
 * Draws one pressable row for a jute bag: status mark, label number, weight and location. Whether
 * the item carries the share of a batch decides both the width of the weight column and how the
 * weight is written, as one amount or as that share followed by the rest. The row keeps no state
 * and leaves the press to its caller.
 */
import { StyleSheet, View } from 'react-native'
import { Text } from 'react-native-paper'
import { t } from '@/app/core/texts'
import { type AppTheme, styleTokens, TOUCH_TARGET, useAppTheme } from '@/app/core/theme'
import { TouchArea } from '@/app/kit/buttons/TouchArea'
import type { JuteBagListItem } from './JuteBagListItem'
import { JuteBagStatusIcon } from './JuteBagStatusIcon'
import { useJuteBagLabels, wrappableLabelNumber } from './useJuteBagLabels'

/** A bag in a list: its number, what is in it, and where it is. */
export function JuteBagRow({ item, onPress }: { item: JuteBagListItem; onPress: () => void }) {
  const styles = getStyles(useAppTheme())
  // Compared with undefined and not tested for truth, because a share of 0 still belongs to the
  // list of a batch and needs the wider column.
  const hasOneWeight = item.thisBatchWeightInGrams === undefined
  return (
    <TouchArea onPress={onPress} style={styles.row}>
      <JuteBagStatusIcon {...item} />
      <Text variant="bodyLarge" style={styles.label}>
        {wrappableLabelNumber(item.labelNumber)}
      </Text>
      <View style={hasOneWeight ? styles.weight : styles.weights}>
        <Weight item={item} />
      </View>
      <Text variant="bodyMedium" style={styles.location}>
        {item.locationLabel}
      </Text>
    </TouchArea>
  )
}

/** What other batches put into the bag stands behind the share of the batch that the list belongs to. */
function Weight({ item: { totalWeightInGrams, thisBatchWeightInGrams } }: { item: JuteBagListItem }) {
  const styles = getStyles(useAppTheme())
  const { weightAmount, weightValue } = useJuteBagLabels()
  // An empty bag shows no weight, but the column around it keeps its minimum width, so the
  // location stays in line with the other rows.
  if (totalWeightInGrams <= 0) return null
  if (thisBatchWeightInGrams === undefined) return <Text variant="bodyMedium">{weightValue(totalWeightInGrams)}</Text>

  // Of 25000 g in the bag with a share of 10000 g, the others put in 15000 g. The share is written
  // in bold, then the rest with a plus sign. A part that is zero is left out, and the unit follows
  // once at the end.
  const othersInGrams = totalWeightInGrams - thisBatchWeightInGrams
  return (
    <Text variant="bodyMedium" style={styles.amounts}>
      {thisBatchWeightInGrams > 0 && <Text style={styles.thisBatch}>{weightAmount(thisBatchWeightInGrams)} </Text>}
      {othersInGrams > 0 && <Text style={styles.others}>+{weightAmount(othersInGrams)} </Text>}
      {t('general.juteBags.kgLabel')}
    </Text>
  )
}

/**
 * The label takes the free width, and the minimum widths hold the other columns in line from row
 * to row. What wraps is pushed to the right edge.
 */
const getStyles = ({ colors }: AppTheme) =>
  StyleSheet.create({
    // Large texts go on in the next line.
    row: {
      flexDirection: 'row',
      flexWrap: 'wrap',
      alignContent: 'center',
      justifyContent: 'flex-end',
      alignItems: 'center',
      columnGap: styleTokens.spacing.sm,
      minHeight: TOUCH_TARGET,
      paddingVertical: styleTokens.spacing.sm,
      paddingHorizontal: styleTokens.spacing.normal,
    },
    label: { flexGrow: 1, flexShrink: 1, flexBasis: '24%' },
    weight: { minWidth: '25%', alignItems: 'flex-end' },
    weights: { minWidth: '28%', alignItems: 'flex-end' },
    amounts: { textAlign: 'right' },
    thisBatch: { fontWeight: '700' },
    others: { color: colors.onSurfaceVariant },
    location: { minWidth: '23%', textAlign: 'right', color: colors.onSurfaceVariant },
  })
