/*
 * Draws the block that names one harvest: farmer and plot on two lines beside a coloured left
 * edge, then the date, the note and any children the caller hands in. The edge colour is a prop,
 * and getHarvestAccentColor makes one from the theme and a position. Even positions get one colour
 * and odd ones the other, so positions 0, 1, 2 alternate and two harvests in a row differ.
 */
import type { ReactNode } from 'react'
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native'
import { Text } from 'react-native-paper'
import { t } from '@/app/core/texts'
import { type AppTheme, styleTokens, useAppTheme } from '@/app/core/theme'
import { useFormatDate } from '@/app/frame/dates'
import type { CDateTime } from '@/domain/kernel'

type HarvestPlotInfoProps = {
  farmerName: string
  plotName: string
  accentColor: string
  /**
   * Optional, like the note: the block leaves out the line of whichever is not given, as both
   * callers in this folder do.
   */
  harvestDate?: CDateTime
  note?: string
  children?: ReactNode
  style?: StyleProp<ViewStyle>
}

/** Tells neighbours in a list of harvests apart. */
export const getHarvestAccentColor = ({ colors }: AppTheme, position: number): string =>
  position % 2 === 0 ? colors.primaryFixedDim : colors.tertiaryFixedDim

/** Names a harvest by the farmer and the plot. */
export function HarvestPlotInfo({
  farmerName,
  plotName,
  accentColor,
  harvestDate,
  note,
  children,
  style,
}: HarvestPlotInfoProps) {
  const { colors } = useAppTheme()
  const { formatDate } = useFormatDate()
  // Formatted ahead of the markup because the text itself decides whether the date line is drawn.
  const date = formatDate(harvestDate, 'dd/MM/yyyy')
  const small = { color: colors.onSurfaceVariant }
  return (
    <View style={[styles.block, { borderLeftColor: accentColor }, style]}>
      <Text variant="titleMedium" style={styles.farmer}>
        {t('hub.batchFlow.newBatchScreen.farmer', { farmerName })}
      </Text>
      <Text variant="bodyLarge">{t('hub.batchFlow.newBatchScreen.plot', { plotName })}</Text>
      {date && (
        <Text variant="bodyMedium" style={small}>
          {t('hub.batchFlow.newBatchScreen.harvestDate', { date })}
        </Text>
      )}
      {note ? (
        <Text variant="bodyMedium" style={small}>
          {t('hub.batchFlow.newBatchScreen.note', { note })}
        </Text>
      ) : null}
      {children}
    </View>
  )
}

const styles = StyleSheet.create({
  block: { paddingLeft: styleTokens.spacing.normal, borderLeftWidth: 4 },
  farmer: { fontWeight: '700' },
})
