/*
 * Draws a bordered box with the farm name as a heading in a coloured band, and the given rows
 * below it. The colours come from the current theme. The row and divider heights are exported for
 * those who fill the box, as the box itself does not apply them.
 */
import type { ReactNode } from 'react'
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native'
import { Text } from 'react-native-paper'
import { t } from '@/app/core/texts'
import { type AppTheme, styleTokens, useAppTheme } from '@/app/core/theme'

/** One row of a group, and the line between two of them. */
export const GRN_ROW_HEIGHT = 72
export const GRN_DIVIDER_HEIGHT = 2

export const useGrnPlotGroupCopy = () => ({
  plotLabel: (farm: string) => t('general.grn.plotLabel', { farm }),
})

type GrnPlotGroupProps = { farmName: string; children: ReactNode; style?: StyleProp<ViewStyle> }

/** Frames what a goods received note says of one plot. */
export function GrnPlotGroup({ farmName, children, style }: GrnPlotGroupProps) {
  // Built from the theme at each drawing, so a change of theme reaches the frame.
  const styles = getStyles(useAppTheme())
  const { plotLabel } = useGrnPlotGroupCopy()
  return (
    <View style={[styles.frame, style]}>
      <View style={styles.band}>
        <Text variant="titleMedium" role="heading" numberOfLines={1} style={styles.title}>
          {plotLabel(farmName)}
        </Text>
      </View>
      {children}
    </View>
  )
}

/**
 * Border and band share one colour and look like one piece. The band may grow above 36 with larger
 * text, while the name stays on one line.
 */
const getStyles = ({ colors }: AppTheme) =>
  StyleSheet.create({
    frame: { borderWidth: 4, borderColor: colors.primaryContainer, borderRadius: styleTokens.radius.sm },
    band: {
      minHeight: 36,
      justifyContent: 'center',
      paddingHorizontal: styleTokens.spacing.sm,
      backgroundColor: colors.primaryContainer,
    },
    title: { fontWeight: '700', color: colors.onPrimaryContainer },
  })
