import type { ReactNode } from 'react'
import { StyleSheet, View } from 'react-native'
import { Text } from 'react-native-paper'
import { styleTokens, useAppTheme } from '@/app/core/theme'

type FactRowProps = {
  label: string
  /** Without one there is no row. */
  value?: string
  mark?: ReactNode
}

/** One thing that is known of a harvest, beside its name. */
export function FactRow({ label, value, mark }: FactRowProps) {
  const { colors } = useAppTheme()
  if (!value) return null
  return (
    <View style={styles.row}>
      <Text variant="bodyLarge" style={{ color: colors.onSurfaceVariant }}>
        {label}
      </Text>
      {mark}
      <Text variant="titleMedium" style={styles.value}>
        {value}
      </Text>
    </View>
  )
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'baseline', gap: styleTokens.spacing.md },
  value: { flex: 1, fontWeight: '700', textAlign: 'right' },
})
