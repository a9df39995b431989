/*
 * Draws one fact about a farmer as a row: an icon, a label and a value pushed to the right edge.
 * The press handler goes to the touch area as it came, and its presence also turns the value to
 * the primary colour.
 */
import type { ReactElement } from 'react'
import { StyleSheet } from 'react-native'
import { Text } from 'react-native-paper'
import { Glyph, type GlyphName, styleTokens, TOUCH_TARGET, useAppTheme } from '@/app/core/theme'
import { OptionalTouchArea } from '@/app/kit/buttons/OptionalTouchArea'
import { ringRoom } from '@/app/kit/buttons/ringRoom'

type FarmerInfoRowProps = {
  /**
   * A name is drawn at size 20 in the muted colour. An element is shown as it is, so it brings its
   * own size and colour.
   */
  icon: GlyphName | ReactElement
  label: string
  value?: string
  /**
   * Doesn't bring the chevron with it: that has to be asked for separately.
   */
  onPress?: () => void
  /** The press leads to another screen. */
  withChevron?: boolean
}

export function FarmerInfoRow({ icon, label, value, onPress, withChevron = false }: FarmerInfoRowProps) {
  const { colors } = useAppTheme()
  return (
    <OptionalTouchArea onPress={onPress} style={styles.row}>
      {typeof icon === 'string' ? <Glyph name={icon} size={20} color={colors.onSurfaceVariant} /> : icon}
      <Text variant="bodyLarge" style={{ color: colors.onSurfaceVariant }}>
        {label}
      </Text>
      <Text variant="titleMedium" style={[styles.value, onPress && { color: colors.primary }]}>
        {value}
      </Text>
      {withChevron && <Glyph name="chevron-right" size={24} color={colors.primary} />}
    </OptionalTouchArea>
  )
}

const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: styleTokens.spacing.sm,
    minHeight: TOUCH_TARGET,
    ...ringRoom,
  },
  value: { flex: 1, textAlign: 'right' },
})
