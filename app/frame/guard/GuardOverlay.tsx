/*
 * Covers the screen either with a question to retry or cancel, or with a spinner and the progress
 * of the work. isPrompt picks between the two and also sets the kind of layer. Whether this
 * overlay is drawn at all is decided by useIsOnlyOverlay.
 */
import { StyleSheet, View } from 'react-native'
import { Text } from 'react-native-paper'
import { type TextKey, t } from '@/app/core/texts'
import { type AppTheme, colorsOpacity, Glyph, styleTokens, useAppTheme } from '@/app/core/theme'
import { CustomButton } from '@/app/kit/buttons'
import { ButtonRow } from '@/app/kit/buttons/ButtonRow'
import { Layer, useLayerBackButton } from '@/app/kit/layers'
import { Spinner } from '@/app/kit/motion/Spinner'
import { SyncProgress } from './SyncProgress'
import { useIsOnlyOverlay } from './useIsOnlyOverlay'

type GuardOverlayProps = {
  /** Asks whether to try again. Otherwise the overlay says what the application is busy with. */
  isPrompt: boolean
  /**
   * Without a label both the visible text and the accessible name are empty.
   */
  label?: TextKey
  onRetry?: () => void
  onCancel?: () => void
}

export function GuardOverlay({ isPrompt, label, onRetry, onCancel }: GuardOverlayProps) {
  const theme = useAppTheme()
  const styles = getStyles(theme)
  const isShown = useIsOnlyOverlay(isPrompt)
  // The back button cancels only a question that is visible. A busy overlay registers no handler,
  // and neither does a hidden one. The call must stay above the early return, because hooks have
  // to run on each render.
  useLayerBackButton('guard', isShown && isPrompt ? onCancel : undefined)
  if (!isShown) return null

  const text = label ? t(label) : ''
  // The question is announced as an alertdialog and the waiting state as a busy dialog, both named
  // by the same text. tabIndex -1 lets code move the focus to the panel without making it a tab
  // stop.
  return (
    <Layer kind={isPrompt ? 'guard' : 'busy'}>
      <View style={styles.backdrop}>
        {isPrompt ? (
          <View role="alertdialog" aria-modal aria-label={text} tabIndex={-1} style={styles.panel}>
            <Glyph name="alert-circle" size={48} color={theme.colors.error} />
            <Text variant="bodyLarge" style={styles.question}>
              {text}
            </Text>
            <ButtonRow style={styles.buttons}>
              <CustomButton label={t('general.screenGuard.cancelCta')} variant="secondary" onPress={onCancel} />
              <CustomButton label={t('general.screenGuard.retryCta')} onPress={onRetry} />
            </ButtonRow>
          </View>
        ) : (
          <View role="dialog" aria-busy aria-label={text} tabIndex={-1} style={styles.busy}>
            <Spinner />
            <SyncProgress label={text} />
          </View>
        )}
      </View>
    </Layer>
  )
}

/**
 * The styles depend on the theme's colours, so they are built within the render and follow a
 * change of theme. The backdrop appends an opacity suffix to the colour string, which works only
 * while surfaceContainerHigh is in a notation that accepts one, such as #rrggbb.
 */
const getStyles = ({ colors }: AppTheme) =>
  StyleSheet.create({
    backdrop: {
      flex: 1,
      justifyContent: 'center',
      alignItems: 'center',
      backgroundColor: `${colors.surfaceContainerHigh}${colorsOpacity[90]}`,
    },
    panel: {
      width: '80%',
      maxWidth: 480,
      alignItems: 'center',
      gap: styleTokens.spacing.md,
      paddingVertical: styleTokens.spacing.lg,
      paddingHorizontal: styleTokens.spacing.md,
      borderWidth: 1,
      borderColor: colors.outline,
      borderRadius: styleTokens.radius.lg,
      backgroundColor: colors.surfaceContainerHigh,
    },
    question: { textAlign: 'center', color: colors.onSurface },
    buttons: { alignSelf: 'stretch' },
    busy: { width: '50%', alignItems: 'center' },
  })
