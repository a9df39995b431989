/*
 * Shows an icon and a label with a value below them. `onPress` decides whether the value is plain
 * text or a touch area with a chevron, and the label row is the same in both cases.
 */
import type { ReactElement } from 'react'
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native'
import { Text } from 'react-native-paper'
import { Glyph, type GlyphName, styleTokens, TOUCH_TARGET, useAppTheme } from '@/app/core/theme'
import { ringRoom } from '@/app/kit/buttons/ringRoom'
import { TouchArea } from '@/app/kit/buttons/TouchArea'

type InfoItemProps = {
  /**
   * A name is drawn as a glyph in a fixed size and colour. An element is shown as it is, so it has
   * to bring its own.
   */
  icon: GlyphName | ReactElement
  label: string
  /**
   * Without it the label still shows, so a caller who wants no empty row has to leave the item
   * out, as `BarrelInfo` does.
   */
  value?: string
  /** Makes the value lead somewhere. */
  onPress?: () => void
  style?: StyleProp<ViewStyle>
}

/** One thing that is known, under its name. */
export function InfoItem({ icon, label, value, onPress, style }: InfoItemProps) {
  const { colors } = useAppTheme()
  const valueText = <Text style={styles.value}>{value}</Text>
  return (
    <View style={style}>
      <View style={styles.labelRow}>
        {typeof icon === 'string' ? <Glyph name={icon} size={20} color={colors.onSurfaceVariant} /> : icon}
        <Text variant="titleSmall" style={[styles.label, { color: colors.onSurfaceVariant }]}>
          {label}
        </Text>
      </View>
      {onPress ? (
        <TouchArea onPress={onPress} style={styles.link}>
          {valueText}
          <Glyph name="chevron-right" size={24} color={colors.onSurface} />
        </TouchArea>
      ) : (
        valueText
      )}
    </View>
  )
}

/**
 * `flexShrink` lets a long value wrap beside the chevron instead of pushing it out. `ringRoom` is
 * spread last, so its keys win over those above it.
 */
const styles = StyleSheet.create({
  labelRow: { flexDirection: 'row', alignItems: 'center', gap: styleTokens.spacing.sm },
  label: { fontWeight: '700' },
  value: { flexShrink: 1, fontSize: 16, lineHeight: 24 },
  link: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: styleTokens.spacing.xs,
    minHeight: TOUCH_TARGET,
    ...ringRoom,
  },
})
