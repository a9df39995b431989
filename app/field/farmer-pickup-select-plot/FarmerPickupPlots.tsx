/*
 * Shows a heading with the number of plots, a hint and a card for each farm, and passes the id of
 * the pressed farm to the caller. It holds no state and does not know where the choice leads.
 */
import { Image, StyleSheet, View } from 'react-native'
import { Text } from 'react-native-paper'
import { t } from '@/app/core/texts'
import { styleTokens } from '@/app/core/theme'
import { TertiaryCard } from '@/app/kit/cards'
import { FarmImage } from '@/app/kit/pictures'
import type { Farm, FarmId } from '@/domain/registry'

type FarmerPickupPlotsProps = { farms: readonly Farm[]; onPlotSelected: (farmId: FarmId) => void }

/** The plots of a farmer, by their names. */
export function FarmerPickupPlots({ farms, onPlotSelected }: FarmerPickupPlotsProps) {
  // Cards are keyed by id, so two plots with the same name stay apart. With no farms, the heading
  // gets a count of 0 and no card follows. The picture is decoration and hidden from screen
  // readers.
  return (
    <View style={styles.plots}>
      <Image source={FarmImage} resizeMode="contain" style={styles.image} aria-hidden />
      <Text variant="headlineSmall" role="heading" style={styles.text}>
        {t('field.farmerPickupSelectPlot.title', { count: farms.length })}
      </Text>
      <Text variant="titleMedium" style={styles.text}>
        {t('field.farmerPickupSelectPlot.hint')}
      </Text>
      {farms.map(({ id, name }) => (
        <TertiaryCard key={id} label={name} onPress={() => onPlotSelected(id)} />
      ))}
    </View>
  )
}

const styles = StyleSheet.create({
  plots: { gap: styleTokens.spacing.normal, paddingTop: styleTokens.spacing.lg },
  image: { alignSelf: 'center', width: 100, height: 100 },
  text: { textAlign: 'center' },
})
