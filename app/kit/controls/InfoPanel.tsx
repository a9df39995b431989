/*
 * Frames any content in a panel with an optional header above and an optional footer row below.
 * Each of the two appears by its texts, while the callbacks decide whether it can be pressed. The
 * panel's gap spaces the parts, so one that is left out leaves no hole.
 */
import type { ReactNode } from 'react'
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native'
import { Text } from 'react-native-paper'
import { type AppTheme, Glyph, type GlyphName, styleTokens, TOUCH_TARGET, useAppTheme } from '@/app/core/theme'
import { PillButton } from '../buttons/PillButton'
import { ringRoom } from '../buttons/ringRoom'
import { TouchArea } from '../buttons/TouchArea'

type InfoPanelProps = {
  title?: string
  icon?: GlyphName
  /**
   * The button needs this and onActionPress together; with the label alone the header is drawn
   * without it.
   */
  actionLabel?: string
  onActionPress?: () => void
  children?: ReactNode
  footerLabel?: string
  /**
   * Left out, the footer still shows its label and chevron, but is disabled.
   */
  onFooterPress?: () => void
  style?: StyleProp<ViewStyle>
}

export function InfoPanel({
  title,
  icon,
  actionLabel,
  onActionPress,
  children,
  footerLabel,
  onFooterPress,
  style,
}: InfoPanelProps) {
  const theme = useAppTheme()
  const { colors } = theme
  const styles = getStyles(theme)
  return (
    <View style={[styles.panel, style]}>
      {(title || actionLabel) && (
        <View style={styles.header}>
          {icon && <Glyph name={icon} size={20} color={colors.onSurfaceVariant} />}
          <Text variant="bodyLarge" role="heading" style={styles.title}>
            {title}
          </Text>
          {actionLabel && onActionPress && <PillButton glyph="plus" label={actionLabel} onPress={onActionPress} />}
        </View>
      )}
      {children}
      {footerLabel && (
        <TouchArea disabled={!onFooterPress} onPress={onFooterPress} style={styles.footer}>
          <Text variant="bodyLarge" style={styles.title}>
            {footerLabel}
          </Text>
          <Glyph name="chevron-right" size={24} color={colors.onSurface} />
        </TouchArea>
      )}
    </View>
  )
}

/**
 * The title's flex serves header and footer alike: it takes the free width and so holds the button
 * or the chevron at the right end. In the footer, ringRoom's negative margin and equal padding
 * cancel out, so its texts stay in line with the panel's content while the pressable area reaches
 * further to both sides.
 */
const getStyles = ({ colors }: AppTheme) =>
  StyleSheet.create({
    panel: {
      gap: styleTokens.spacing.md,
      padding: styleTokens.spacing.md,
      borderRadius: styleTokens.radius.lg,
      backgroundColor: colors.surfaceContainer,
    },
    header: { flexDirection: 'row', alignItems: 'center', gap: styleTokens.spacing.sm },
    title: { flex: 1 },
    footer: {
      flexDirection: 'row',
      alignItems: 'center',
      minHeight: TOUCH_TARGET,
      paddingTop: styleTokens.spacing.sm,
      borderTopWidth: 1,
      borderTopColor: colors.outlineVariant,
      ...ringRoom,
    },
  })
