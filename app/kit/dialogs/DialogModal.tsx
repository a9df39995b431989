/*
 * Asks a question in a dialog layer, with an optional icon, title, text and up to two buttons. The
 * outer component deals with visibility and the back button, the inner panel with the look.
 * Neither button hides the dialog by itself: the caller has to set `visible` to false in its
 * handlers.
 */
import { type ReactNode, useId } from 'react'
import { ScrollView, StyleSheet, View } from 'react-native'
import { Text } from 'react-native-paper'
import { t } from '@/app/core/texts'
import { type AppTheme, Glyph, type GlyphName, styleTokens, useAppTheme } from '@/app/core/theme'
import { Layer, useLayerBackButton } from '../layers'
import { DialogAction } from './DialogAction'
import { DialogFrame } from './DialogFrame'

type DialogModalProps = {
  visible: boolean
  icon?: GlyphName
  iconColor?: string
  children?: ReactNode
  title?: string
  content?: string
  extraContent?: ReactNode
  /** Shows the cancel button. A touch beside the dialog and the back button cancel as well. */
  onCancel?: () => void
  cancelLabel?: string
  /**
   * Without it there is no confirm button, and without `onCancel` as well the whole button row is
   * left out.
   */
  onConfirm?: () => void
  confirmLabel?: string
  /**
   * Falls back to the theme's error colour, so a harmless question should pass its own.
   */
  confirmButtonColor?: string
}

const stay = () => {}

/** A question in the middle of the screen. Without `onCancel` it can't be dismissed. */
export function DialogModal({ visible, onCancel, ...dialog }: DialogModalProps) {
  // Three cases: hidden passes undefined, visible with `onCancel` cancels, and visible without it
  // passes `stay`, so that the press has a handler that leaves the dialog open.
  useLayerBackButton('dialog', visible ? (onCancel ?? stay) : undefined)
  if (!visible) return null
  return (
    <Layer kind="dialog">
      <DialogPanel onCancel={onCancel} {...dialog} />
    </Layer>
  )
}

/**
 * Mounted only while visible, so state inside `children` is lost when the dialog hides. The
 * default labels are looked up at each drawing, not once at import.
 */
function DialogPanel({
  icon,
  iconColor,
  children,
  title,
  content,
  extraContent,
  onCancel,
  cancelLabel = t('common.cancel'),
  onConfirm,
  confirmLabel = t('common.ok'),
  confirmButtonColor,
}: Omit<DialogModalProps, 'visible'>) {
  const theme = useAppTheme()
  const styles = getStyles(theme)
  const titleId = useId()
  const contentId = useId()
  // An empty `content` counts as none, so that without extra content the block is dropped and
  // leaves no gap.
  const hasContent = Boolean(content || extraContent)
  // Without a title the content's id names the dialog as well, as no text then carries `titleId`.
  return (
    <DialogFrame titleId={title ? titleId : contentId} contentId={contentId} onPressBeside={onCancel}>
      <ScrollView style={styles.scroller} contentContainerStyle={styles.body} keyboardShouldPersistTaps="handled">
        {icon && <Glyph name={icon} size={32} color={iconColor ?? theme.colors.secondary} />}
        {children}
        {title && (
          <Text variant="headlineSmall" role="heading" nativeID={titleId} style={styles.text}>
            {title}
          </Text>
        )}
        {hasContent && (
          <View style={[styles.content, icon && !title && styles.contentUnderIcon]}>
            {content && (
              <Text variant="bodyMedium" nativeID={contentId} style={[styles.text, styles.contentText]}>
                {content}
              </Text>
            )}
            {extraContent}
          </View>
        )}
      </ScrollView>
      {(onCancel || onConfirm) && (
        <View style={styles.actions}>
          {onCancel && <DialogAction label={cancelLabel} color={theme.colors.primary} onPress={onCancel} />}
          {onConfirm && (
            <DialogAction label={confirmLabel} color={confirmButtonColor ?? theme.colors.error} onPress={onConfirm} />
          )}
        </View>
      )}
    </DialogFrame>
  )
}

/**
 * The actions wrap when they don't fit: a panel of 480 gives them a row of 384, enough for two of
 * the minimum 96, while long labels may need a second line.
 */
const getStyles = ({ colors }: AppTheme) =>
  StyleSheet.create({
    // A long text scrolls, the buttons stay.
    scroller: { width: '100%', flexGrow: 0, flexShrink: 1 },
    body: { alignItems: 'center', gap: styleTokens.spacing.md, paddingHorizontal: styleTokens.spacing.lg },
    text: { textAlign: 'center' },
    content: { width: '100%', alignItems: 'center', gap: styleTokens.spacing.md },
    contentUnderIcon: { marginTop: styleTokens.spacing.md },
    contentText: { width: '75%', fontSize: 16, lineHeight: 22, color: colors.onSurfaceVariant },
    actions: { width: '80%', flexDirection: 'row', justifyContent: 'center', flexWrap: 'wrap' },
  })
