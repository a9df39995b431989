/*
 * Gives the gallery its layout: Section puts a heading above its children, and Row sets small
 * pieces next to each other.
 */
import type { ReactNode } from 'react'
import { StyleSheet, View } from 'react-native'
import { Text } from 'react-native-paper'
import { styleTokens } from '@/app/core/theme'

/**
 * Sections bring their own bottom margin, so the page that stacks them needs no gap.
 */
export function Section({ title, children }: { title: string; children: ReactNode }) {
  return (
    <View style={styles.section}>
      <Text variant="titleSmall" role="heading" style={styles.title}>
        {title}
      </Text>
      {children}
    </View>
  )
}

/**
 * Wraps onto further lines, which lets a long set such as the icons fit a narrow column.
 */
export function Row({ children }: { children: ReactNode }) {
  return <View style={styles.row}>{children}</View>
}

const styles = StyleSheet.create({
  section: { gap: styleTokens.spacing.normal, marginBottom: styleTokens.spacing.xl },
  title: { opacity: 0.6 },
  row: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', gap: styleTokens.spacing.normal },
})
