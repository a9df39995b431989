/*
 * Lays out wheels in equal columns under a row of their names. It keeps no state: each entry goes
 * whole to its `Wheel`, which reports a choice through the `onSelect` of that entry.
 */
import { StyleSheet, View } from 'react-native'
import { Text } from 'react-native-paper'
import { type AppTheme, colorsOpacity, useAppTheme } from '@/app/core/theme'
import { WHEEL_ROW_HEIGHT, Wheel, type WheelProps } from './Wheel'

/** Wheels side by side, each under its name. A band marks what is selected. */
export function Wheels({ wheels }: { wheels: readonly WheelProps[] }) {
  const styles = getStyles(useAppTheme())
  // Labels serve as keys, so no two wheels may share one. The written names are hidden from screen
  // readers because each wheel already carries its label.
  return (
    <View>
      <View style={styles.names}>
        {wheels.map(({ label }) => (
          <Text key={label} variant="titleMedium" aria-hidden style={styles.name}>
            {label}
          </Text>
        ))}
      </View>
      <View style={styles.wheels}>
        <View style={styles.band} />
        {wheels.map(wheel => (
          <View key={wheel.label} style={styles.column}>
            <Wheel {...wheel} />
          </View>
        ))}
      </View>
    </View>
  )
}

/**
 * A wheel shows three rows of 40 with the selected one in the middle, so the band covers 40 to 80.
 * It is rendered before the columns, which keeps the numbers on top of it.
 */
const getStyles = ({ colors }: AppTheme) =>
  StyleSheet.create({
    names: { flexDirection: 'row', borderBottomWidth: 1, borderBottomColor: colors.outlineVariant },
    name: { flex: 1, fontWeight: '700', textAlign: 'center', lineHeight: 32 },
    wheels: { flexDirection: 'row' },
    column: { flex: 1 },
    band: {
      position: 'absolute',
      top: WHEEL_ROW_HEIGHT,
      left: 0,
      right: 0,
      height: WHEEL_ROW_HEIGHT,
      borderTopWidth: 1,
      borderBottomWidth: 1,
      borderColor: colors.primary,
      backgroundColor: colors.primaryContainer + colorsOpacity[16],
    },
  })
