/*
 * Draws a small badge that tells a note signed in the application from one written by hand, by its
 * icon and its words. With `onPress` it also becomes a button of full touch height and shows an
 * eye, while without it there is no eye and no minimum height.
 */
import { type StyleProp, StyleSheet, type ViewStyle } from 'react-native'
import { Text } from 'react-native-paper'
import { t } from '@/app/core/texts'
import { Glyph, styleTokens, TOUCH_TARGET, useAppTheme } from '@/app/core/theme'
import { OptionalTouchArea } from '@/app/kit/buttons/OptionalTouchArea'

type GrnStatusBadgeProps = {
  /** The note was written by hand, outside the application. */
  isManual: boolean
  /**
   * Matters only when `isManual` is set, as the signed label leaves it out.
   */
  manualNumber?: string
  /** Makes the badge lead to the note. */
  onPress?: () => void
  style?: StyleProp<ViewStyle>
}

/**
 * Gives both labels, and the badge picks one by `isManual`. An empty number counts as none and
 * gives the wording without a number.
 */
export const useGrnStatusBadgeCopy = (number?: string) => ({
  signedLabel: t('general.grn.signedBadge'),
  manualLabel: number ? t('general.grn.manualBadge', { number }) : t('general.grn.manualNoNumberBadge'),
})

/** That a goods received note exists, and how it came about. */
export function GrnStatusBadge({ isManual, manualNumber, onPress, style }: GrnStatusBadgeProps) {
  const { colors } = useAppTheme()
  const { signedLabel, manualLabel } = useGrnStatusBadgeCopy(manualNumber)
  const color = colors.onSecondaryContainer
  return (
    <OptionalTouchArea
      onPress={onPress}
      style={[styles.badge, { backgroundColor: colors.secondaryContainer }, onPress && styles.button, style]}
    >
      <Glyph name={isManual ? 'signature-freehand' : 'printer'} size={20} color={color} />
      <Text variant="labelLarge" style={[styles.label, { color }]}>
        {isManual ? manualLabel : signedLabel}
      </Text>
      {onPress && <Glyph name="eye-outline" size={20} color={color} />}
    </OptionalTouchArea>
  )
}

/**
 * The label may shrink, so a long number does not push the eye out of the row.
 */
const styles = StyleSheet.create({
  badge: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: styleTokens.spacing.sm,
    paddingVertical: styleTokens.spacing.sm,
    paddingHorizontal: styleTokens.spacing.normal,
    borderRadius: styleTokens.radius.sm,
  },
  button: { minHeight: TOUCH_TARGET },
  label: { flexShrink: 1 },
})
