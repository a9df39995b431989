/*
 * Lays out one row: a back button or the logo at the left, photo and menu button at the right, and
 * the debug banner between them. It keeps no state and reads none from the store; presses go out
 * through the callbacks.
 */
import type { ReactNode } from 'react'
import { type StyleProp, StyleSheet, useWindowDimensions, View, type ViewStyle } from 'react-native'
import { Text } from 'react-native-paper'
import { type AppTheme, styleTokens, useAppTheme } from '@/app/core/theme'
import { BackButton } from '../buttons/BackButton'
import { IconButton } from '../buttons/IconButton'
import { TouchArea } from '../buttons/TouchArea'
import { LogoIcon } from '../icons'
import { DebugBanner } from './DebugBanner'

type StatusBarRowProps = {
  /** Shows a back button in the place of the logo. */
  onBack?: () => void
  /**
   * Used only together with onBack, just as onLogoPress and buildLabel count only without it.
   */
  backLabel?: string
  onLogoPress: () => void
  /** Stands just below the logo. */
  buildLabel?: string
  isDebugMode: boolean
  photo: ReactNode
  onMenuPress: () => void
  style?: StyleProp<ViewStyle>
}

/** The top of a home screen: where one is, who one is, and the way to everything else. */
export function StatusBarRow({
  onBack,
  backLabel,
  onLogoPress,
  buildLabel,
  isDebugMode,
  photo,
  onMenuPress,
  style,
}: StatusBarRowProps) {
  // The build label needs the window's width, as its parent is only as wide as the logo. In a
  // window of 390 it gets at least 264, so a long text runs on past the logo's 117.
  const { width } = useWindowDimensions()
  const styles = getStyles(useAppTheme())
  return (
    <View style={[styles.row, style]}>
      {onBack ? (
        <BackButton label={backLabel} onBack={onBack} style={styles.backButton} />
      ) : (
        <View>
          <TouchArea aria-label="Tapro" onPress={onLogoPress}>
            <LogoIcon width={117} />
          </TouchArea>
          {buildLabel !== undefined && (
            <Text numberOfLines={1} style={[styles.buildLabel, { minWidth: width - 126 }]}>
              {buildLabel}
            </Text>
          )}
        </View>
      )}
      {isDebugMode && <DebugBanner />}
      <View style={styles.right}>
        {photo}
        <IconButton glyph="menu" label="Menu" onPress={onMenuPress} />
      </View>
    </View>
  )
}

/**
 * The label's top follows from the logo. Its 202 by 66 drawing is fitted into 117 by 66, so it
 * shrinks to about 0.58 and starts 13.9 down; height 55 of the drawing then lands near 45.7, just
 * above 46. A change of the logo's width moves that.
 */
export const getStyles = ({ colors }: AppTheme) =>
  StyleSheet.create({
    row: {
      flexDirection: 'row',
      justifyContent: 'space-between',
      alignItems: 'center',
      gap: styleTokens.spacing.sm,
      minHeight: 66,
      paddingLeft: styleTokens.spacing.md,
      paddingRight: styleTokens.spacing.xs,
    },
    backButton: { alignSelf: 'center' },
    right: { flexDirection: 'row', alignItems: 'center', gap: styleTokens.spacing.xs },
    buildLabel: {
      position: 'absolute',
      top: 46,
      fontSize: 10,
      lineHeight: 14,
      fontWeight: '700',
      color: colors.error,
      pointerEvents: 'none',
    },
  })
