/*
 * Lays out what the dialogs share: the dark backdrop, the centred panel and the names a screen
 * reader gets. It holds no open state, so its callers mount it only while something is to be
 * shown.
 */
import type { ReactNode } from 'react'
import { Pressable, StyleSheet, View } from 'react-native'
import { type AppTheme, colorsOpacity, styleTokens, useAppTheme } from '@/app/core/theme'
import { useKeyboardInset } from '../keyboard/useKeyboardInset'

type DialogFrameProps = {
  /** The ids of the texts that a screen reader reads first. */
  titleId: string
  contentId: string
  /**
   * Without it, a touch beside the panel does nothing.
   */
  onPressBeside?: () => void
  children: ReactNode
}

/** The panel in the middle of a darkened window, above the keyboard. */
export function DialogFrame({ titleId, contentId, onPressBeside, children }: DialogFrameProps) {
  const styles = getStyles(useAppTheme())
  // `paddingBottom` overrides the bottom of the general padding. A keyboard inset of 300 shortens
  // the free area by 300, so the centred panel moves up by 150.
  return (
    <View style={[styles.window, { paddingBottom: styleTokens.spacing.lg + useKeyboardInset().keyboardInset }]}>
      <Pressable style={StyleSheet.absoluteFill} onPress={onPressBeside} tabIndex={-1} aria-hidden />
      <View
        role="alertdialog"
        aria-modal
        aria-labelledby={titleId}
        aria-describedby={contentId}
        tabIndex={-1}
        style={styles.panel}
      >
        {children}
      </View>
    </View>
  )
}

/**
 * The opacity is appended to the scrim as text, so the scrim must be a colour string that stays
 * valid with that suffix.
 */
const getStyles = ({ colors }: AppTheme) =>
  StyleSheet.create({
    window: {
      flex: 1,
      justifyContent: 'center',
      alignItems: 'center',
      padding: styleTokens.spacing.lg,
      backgroundColor: colors.scrim + colorsOpacity[50],
    },
    panel: {
      width: '100%',
      maxWidth: 480,
      maxHeight: '100%',
      alignItems: 'center',
      gap: styleTokens.spacing.md,
      paddingTop: styleTokens.spacing.lg,
      paddingBottom: styleTokens.spacing.md,
      borderRadius: styleTokens.radius.xl,
      backgroundColor: colors.surfaceContainerHigh,
    },
  })
