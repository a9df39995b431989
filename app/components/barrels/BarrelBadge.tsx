/*
 * Shows the size of a barrel as an icon with a text beside it. The size group picks the entry of
 * `sizes`, and the variant decides between its short text without a border and its translated
 * label within one.
 */
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native'
import { Text } from 'react-native-paper'
import { t } from '@/app/core/texts'
import { styleTokens, useAppTheme } from '@/app/core/theme'
import { SmallBarrelIcon, StandartBarrelIcon } from '@/app/kit/icons'
import { BARREL_TYPE_STANDARD, type BarrelType } from '@/domain/collection'
import { type BarrelsGroupByVolume, getGroupByType } from './collections'

/**
 * The values and, below, the union of them share one name, so a new variant added here is also
 * accepted by the `variant` prop.
 */
const BarrelBadgeType = { REGULAR: 'regular', BORDERED: 'bordered' } as const
type BarrelBadgeType = (typeof BarrelBadgeType)[keyof typeof BarrelBadgeType]

type BarrelBadgeProps = {
  group?: BarrelsGroupByVolume
  /** Used when no group is given. */
  type?: BarrelType
  /**
   * Tints icon and text alike. Without it the text takes `onSurface`, while the icon is left to
   * its own default.
   */
  color?: string
  variant?: BarrelBadgeType
  style?: StyleProp<ViewStyle>
}

/**
 * The keys have to match the groups that `getGroupByType` returns, as the badge looks its entry up
 * by them. `short` is shown as it stands, whereas `label` is a key for `t`.
 */
const sizes = {
  small: { Icon: SmallBarrelIcon, short: 'SML', label: 'common.small' },
  standard: { Icon: StandartBarrelIcon, short: 'STD', label: 'common.standard' },
} as const

/** Which of the two sizes a barrel has. */
export function BarrelBadge({
  type = BARREL_TYPE_STANDARD,
  group = getGroupByType(type),
  color,
  variant = BarrelBadgeType.REGULAR,
  style,
}: BarrelBadgeProps) {
  const { colors } = useAppTheme()
  const isBordered = variant === BarrelBadgeType.BORDERED
  // A given `group` wins, and `type` matters only for the default that derives one. That default
  // reads `type`, so `type` has to stay before `group` in the parameters.
  const { Icon, short, label } = sizes[group]
  return (
    <View style={[styles.badge, isBordered && [styles.border, { borderColor: colors.outlineVariant }], style]}>
      <View style={styles.icon}>
        <Icon color={color} />
      </View>
      <Text variant="titleSmall" style={{ color: color ?? colors.onSurface }}>
        {isBordered ? t(label) : short}
      </Text>
    </View>
  )
}

const styles = StyleSheet.create({
  badge: { flexDirection: 'row', alignItems: 'center', gap: styleTokens.spacing.xs },
  // As wide as the larger icon, so that the texts of a list stand under each other.
  icon: { width: 30, alignItems: 'center' },
  border: {
    paddingVertical: styleTokens.spacing.xxs,
    paddingHorizontal: styleTokens.spacing.sm,
    borderWidth: 1,
    borderRadius: styleTokens.radius.full,
  },
})
