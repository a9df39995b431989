/*
 * Draws the sums of one farm as a row under the farm's name. The numbers come in ready, as
 * collectFarmSummaries makes them, and only the weight is converted, from grams to kilograms at
 * the very end.
 */
import { StyleSheet, View } from 'react-native'
import { Text } from 'react-native-paper'
import { APPROXIMATE_MARK } from '@/app/components/barrels'
import { GRN_ROW_HEIGHT, GrnPlotGroup } from '@/app/components/notes'
import { t } from '@/app/core/texts'
import { styleTokens } from '@/app/core/theme'
import type { GrnFarmSummary } from './farmSummaries'

/** What a note covers of one farm. */
export function FarmSummary({ farmName, barrelsCount, volumeInLitres, weightInGrams }: GrnFarmSummary) {
  // Barrels are left out when their number is unknown, while a count of 0 would still be shown. A
  // weight of 29,700 g is passed on as 29.7, with the mark for an approximate value in front.
  return (
    <GrnPlotGroup farmName={farmName}>
      <View style={styles.row}>
        {barrelsCount !== undefined && (
          <Text variant="titleMedium">{t('common.barrels', { count: barrelsCount })}</Text>
        )}
        <Text variant="titleMedium">{t('common.liters', { count: volumeInLitres })}</Text>
        <Text variant="titleMedium">{APPROXIMATE_MARK + t('common.weight', { count: weightInGrams / 1000 })}</Text>
      </View>
    </GrnPlotGroup>
  )
}

/**
 * A minimum height, so the row can grow when its texts wrap.
 */
const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignContent: 'center',
    justifyContent: 'space-between',
    alignItems: 'center',
    columnGap: styleTokens.spacing.sm,
    minHeight: GRN_ROW_HEIGHT,
    paddingHorizontal: styleTokens.spacing.md,
  },
})
