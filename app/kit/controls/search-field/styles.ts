/*
 * Styles of the search pill and the text input inside it, rebuilt with the focus state.
 */
import { StyleSheet } from 'react-native'
import { type AppTheme, styleTokens } from '@/app/core/theme'

/**
 * Focus changes only the outline's width, from 0 to 2. An outline takes no room in the layout, so
 * nothing moves when the field gains or loses focus, as it would with a border.
 */
export const getStyles = ({ colors }: AppTheme, isFocused: boolean) =>
  StyleSheet.create({
    row: {
      flexDirection: 'row',
      alignItems: 'center',
      minHeight: 56,
      paddingLeft: styleTokens.spacing.md,
      paddingRight: styleTokens.spacing.xs,
      borderRadius: styleTokens.radius.xl,
      backgroundColor: colors.surfaceContainerHigh,
      // The whole pill shows the focus, in place of the browser's square around the text.
      outlineWidth: isFocused ? 2 : 0,
      outlineStyle: 'solid',
      outlineColor: colors.primary,
    },
    field: {
      flex: 1,
      minWidth: 0,
      alignSelf: 'stretch',
      paddingHorizontal: styleTokens.spacing.normal,
      fontSize: 16,
      lineHeight: 24,
      fontWeight: '400',
      color: colors.onSurface,
      outlineStyle: 'solid',
      outlineWidth: 0,
    },
  })
