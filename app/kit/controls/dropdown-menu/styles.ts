/*
 * Styles of the menu panel and its rows, built from the theme's colours.
 */
import { StyleSheet } from 'react-native'
import { type AppTheme, styleTokens, TOUCH_TARGET } from '@/app/core/theme'

/**
 * `menu` is absolute yet names no edges: the component adds `top` and `right` from the anchor.
 * `glyph` is 24 wide around a symbol of 20, which leaves 2 on either side.
 */
export const getStyles = ({ colors }: AppTheme) =>
  StyleSheet.create({
    menu: {
      position: 'absolute',
      maxWidth: '90%',
      paddingVertical: styleTokens.spacing.xs,
      borderRadius: styleTokens.radius.sm,
      backgroundColor: colors.surfaceContainerHigh,
      ...styleTokens.shadow[2],
    },
    item: {
      minHeight: TOUCH_TARGET,
      flexDirection: 'row',
      alignItems: 'center',
      gap: styleTokens.spacing.normal,
      paddingHorizontal: styleTokens.spacing.md,
    },
    chosen: { backgroundColor: colors.secondaryContainer },
    glyph: { width: 24, alignItems: 'center' },
    label: { flexShrink: 1 },
  })
