/*
 * Lays out a back button, the titles, the caller's own content and a sync line below them. It
 * takes the theme from context but its state from props, so it can be drawn without a store.
 */
import type { ReactNode } from 'react'
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native'
import { Text } from 'react-native-paper'
import { styleTokens, useAppTheme } from '@/app/core/theme'
import { IconButton } from '../buttons/IconButton'
import { DebugBanner } from './DebugBanner'

export type ScreenTitleRowProps = {
  title: string
  subtitle?: string
  right?: ReactNode
  onBack: () => void
  style?: StyleProp<ViewStyle>
  /**
   * Undefined leaves the line below the titles empty. Each value is also a key of syncTexts, so a
   * new state needs a text there.
   */
  sync?: 'running' | 'failed'
  isDebugMode?: boolean
}

/** The header of an inner screen. */
export function ScreenTitleRow({ title, subtitle, right, onBack, style, sync, isDebugMode }: ScreenTitleRowProps) {
  const { colors } = useAppTheme()
  return (
    <View style={[styles.header, style]}>
      <View style={styles.row}>
        <IconButton glyph="arrow-left" label="Back" size={28} onPress={onBack} />
        <View style={styles.titles}>
          <Text variant="titleLarge" role="heading" style={{ color: colors.onSurface }}>
            {title}
          </Text>
          {subtitle && (
            <Text variant="labelMedium" style={{ color: colors.onSurfaceVariant }}>
              {subtitle}
            </Text>
          )}
        </View>
        {right}
        {isDebugMode && <DebugBanner />}
      </View>
      <Text
        variant="labelSmall"
        role="status"
        style={[styles.sync, { color: sync === 'failed' ? colors.error : 'blue' }]}
      >
        {sync && syncTexts[sync]}
      </Text>
    </View>
  )
}

/**
 * It may stand below the component, because the lookup happens at render, when the whole module
 * has run.
 */
const syncTexts = { running: 'Syncing...', failed: 'Syncing error' } as const

/**
 * The titles take all the width left over, which keeps the caller's content and the debug banner
 * at the right edge.
 */
const styles = StyleSheet.create({
  header: { paddingLeft: styleTokens.spacing.xs, paddingRight: styleTokens.spacing.md },
  row: { flexDirection: 'row', alignItems: 'center', gap: styleTokens.spacing.xs },
  titles: { flex: 1 },
  // The line stands there without a text too, so that nothing moves when it gets one.
  sync: { minHeight: 16, marginLeft: styleTokens.spacing.normal },
})
