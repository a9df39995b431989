import type { ReactElement } from 'react'
import { StyleSheet, View } from 'react-native'
import { Text } from 'react-native-paper'
import { type AppTheme, Glyph, type GlyphName, styleTokens, TOUCH_TARGET, useAppTheme } from '@/app/core/theme'
import { TouchArea } from '@/app/kit/buttons/TouchArea'

type BatchInfoRowProps = {
  icon?: GlyphName | ReactElement
  label: string
  value: string | number
  /** The button is only there when `onActionPress` is given too. */
  actionLabel?: string
  onActionPress?: () => void
  /** For a value of several lines. */
  isTopAligned?: boolean
}

/** One thing that is known about a batch, beside its name. */
export function BatchInfoRow({
  icon,
  label,
  value,
  actionLabel,
  onActionPress,
  isTopAligned = false,
}: BatchInfoRowProps) {
  const theme = useAppTheme()
  const styles = getStyles(theme, isTopAligned)
  return (
    <View style={styles.row}>
      <View style={styles.name}>
        {typeof icon === 'string' ? (
          <Glyph name={icon} size={20} color={theme.colors.onSurfaceVariant} style={styles.icon} />
        ) : (
          icon
        )}
        <Text variant="titleSmall" style={styles.label}>
          {label}
        </Text>
      </View>
      <View style={styles.known}>
        <Text variant="bodyLarge" style={styles.value}>
          {value}
        </Text>
        {actionLabel && onActionPress && (
          <TouchArea onPress={onActionPress} style={styles.action}>
            <Text variant="labelLarge">{actionLabel}</Text>
          </TouchArea>
        )}
      </View>
    </View>
  )
}

const getStyles = ({ colors }: AppTheme, isTopAligned: boolean) => {
  const alignItems = isTopAligned ? 'flex-start' : 'center'
  return StyleSheet.create({
    row: { flexDirection: 'row', alignItems, columnGap: styleTokens.spacing.sm },
    // Large texts need more than their column.
    name: { flexGrow: 1, maxWidth: '55%', flexDirection: 'row', alignItems, gap: styleTokens.spacing.sm },
    // As high as the first line of the label.
    icon: { lineHeight: 24 },
    label: { flexShrink: 1, lineHeight: 24, fontWeight: '700', color: colors.onSurfaceVariant },
    known: { width: '60%', flexShrink: 1, flexDirection: 'row', alignItems, gap: styleTokens.spacing.sm },
    // Else a browser would not break a long word.
    value: { flex: 1, minWidth: 0 },
    action: {
      minHeight: TOUCH_TARGET,
      justifyContent: 'center',
      paddingHorizontal: styleTokens.spacing.md,
      borderWidth: 1,
      borderColor: colors.outline,
      borderRadius: styleTokens.radius.full,
    },
  })
}
