/*
 * Draws one pressable entry: an icon and a label in a row, and below it whatever the caller adds.
 * The whole area answers the press and takes a faint tint meanwhile.
 */
import type { ReactNode } from 'react'
import { StyleSheet, View } from 'react-native'
import { Text } from 'react-native-paper'
import { colorsOpacity, styleTokens, TOUCH_TARGET, useAppTheme } from '@/app/core/theme'
import { TouchArea } from '../buttons/TouchArea'

type MenuItemProps = {
  icon?: ReactNode
  label?: string
  /**
   * Colours the label alone. The icon arrives as a finished element and brings its own colour.
   */
  labelColor?: string
  onPress?: () => void
  disabled?: boolean
  /** Stands under the row, and is pressed with it. */
  children?: ReactNode
}

export function MenuItem({ icon, label, labelColor, onPress, disabled, children }: MenuItemProps) {
  const { colors } = useAppTheme()
  return (
    <TouchArea
      disabled={disabled}
      onPress={onPress}
      style={styles.area}
      pressedStyle={{ backgroundColor: colors.onSurface + colorsOpacity[10] }}
    >
      <View style={styles.row}>
        {icon}
        <Text variant="labelLarge" style={[styles.label, { color: labelColor ?? colors.onSurface }]}>
          {label}
        </Text>
      </View>
      {children}
    </TouchArea>
  )
}

/**
 * The height is a minimum, so the area grows with children or a label that wraps.
 */
const styles = StyleSheet.create({
  area: {
    minHeight: TOUCH_TARGET + styleTokens.spacing.sm,
    justifyContent: 'center',
    paddingHorizontal: styleTokens.spacing.md,
    borderRadius: styleTokens.radius.full,
  },
  row: { flexDirection: 'row', alignItems: 'center', gap: styleTokens.spacing.normal },
  label: { flexShrink: 1, fontSize: 16, lineHeight: 24 },
})
