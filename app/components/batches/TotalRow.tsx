/*
 * Lays out a label, an optional mark and a bold value in one row. The label takes all the spare
 * width, which pushes the mark and the value to the far edge, so values line up when rows are
 * stacked.
 */
import type { ReactNode } from 'react'
import { StyleSheet, View } from 'react-native'
import { Text } from 'react-native-paper'
import { styleTokens } from '@/app/core/theme'

type TotalRowProps = { label: string; value: string; mark?: ReactNode }

/** One line of what a batch adds up to. */
export function TotalRow({ label, value, mark }: TotalRowProps) {
  return (
    <View style={styles.row}>
      <Text variant="bodyLarge" style={styles.label}>
        {label}
      </Text>
      {mark}
      <Text variant="bodyLarge" style={styles.value}>
        {value}
      </Text>
    </View>
  )
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: styleTokens.spacing.sm },
  label: { flex: 1 },
  value: { fontWeight: '700' },
})
