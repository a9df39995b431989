import { StyleSheet } from 'react-native'
import { type AppTheme, styleTokens, TOUCH_TARGET } from '@/app/shell/core/theme'

export const getStyles = ({ colors }: AppTheme) =>
  StyleSheet.create({
    menu: {
      position: 'absolute',
      minWidth: 160,
      maxWidth: '90%',
      paddingVertical: styleTokens.spacing.xs,
      borderRadius: styleTokens.radius.sm,
      backgroundColor: colors.surfaceContainerHigh,
      ...styleTokens.shadow[2],
    },
    item: { minHeight: TOUCH_TARGET, justifyContent: 'center', paddingHorizontal: styleTokens.spacing.md },
  })
