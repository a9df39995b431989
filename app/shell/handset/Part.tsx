/*
 * Gives the sections of the panel a common frame, a level two heading above the content, and a
 * common props type.
 */
import type { ReactNode } from 'react'
import { StyleSheet, View } from 'react-native'
import { Text } from 'react-native-paper'
import { styleTokens } from '@/app/core/theme'
import type { SimulatedHandset } from '@/app/platform/simulated/handset'

/**
 * The panel renders its parts from a list with just this prop.
 */
export type PartProps = { handset: SimulatedHandset }

export function Part({ title, children }: { title: string; children: ReactNode }) {
  return (
    <View style={styles.part}>
      <Text variant="titleSmall" role="heading" aria-level={2}>
        {title}
      </Text>
      {children}
    </View>
  )
}

const styles = StyleSheet.create({ part: { gap: styleTokens.spacing.sm } })
