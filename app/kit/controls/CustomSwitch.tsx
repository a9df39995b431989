/*
 * Draws a switch from plain views, with its label beside it. It keeps no position of its own: a
 * press reports the opposite of isSelected, and the thumb moves only when the caller passes the
 * new value back.
 */
import { StyleSheet, View } from 'react-native'
import { Text } from 'react-native-paper'
import { type AppTheme, styleTokens, TOUCH_TARGET, useAppTheme } from '@/app/core/theme'
import { TouchArea } from '../buttons/TouchArea'

type CustomSwitchProps = {
  label?: string
  isSelected?: boolean
  isDisabled?: boolean
  /** Gets the position that the person asks for. */
  onPress?: (isSelected: boolean) => void
}

/**
 * The label stands outside the touch area, so pressing the words does nothing; the switch gets
 * them as its accessible name instead.
 */
export function CustomSwitch({ label = '', isSelected = false, isDisabled = false, onPress }: CustomSwitchProps) {
  const styles = getStyles(useAppTheme(), isSelected)
  return (
    <View style={styles.row}>
      {label !== '' && <Text style={styles.label}>{label}</Text>}
      <TouchArea
        role="switch"
        aria-label={label}
        aria-checked={isSelected}
        disabled={isDisabled}
        onPress={() => onPress?.(!isSelected)}
        style={[styles.touchArea, isDisabled && styles.disabled]}
      >
        <View style={styles.frame}>
          <View style={styles.thumb} />
        </View>
      </TouchArea>
    </View>
  )
}

/**
 * The padding changes with the thumb to keep the gap around it even. Selected, 2 of border and 3
 * of padding make 5 at the side, and (34 - 24) / 2 = 5 above and below. Not selected, it is 2 + 6
 * = 8 and (34 - 18) / 2 = 8.
 */
const getStyles = ({ colors }: AppTheme, isSelected: boolean) =>
  StyleSheet.create({
    row: { flexDirection: 'row', justifyContent: 'space-between', alignItems: 'center', gap: styleTokens.spacing.md },
    label: { flexShrink: 1, fontSize: 18, lineHeight: 26 },
    touchArea: { minHeight: TOUCH_TARGET, justifyContent: 'center' },
    disabled: { opacity: 0.4 },
    frame: {
      width: 56,
      height: 34,
      alignItems: isSelected ? 'flex-end' : 'flex-start',
      justifyContent: 'center',
      paddingHorizontal: isSelected ? 3 : 6,
      borderWidth: 2,
      borderColor: isSelected ? colors.primary : colors.outline,
      borderRadius: styleTokens.radius.full,
      backgroundColor: isSelected ? colors.primary : colors.surfaceContainerHighest,
    },
    thumb: {
      width: isSelected ? 24 : 18,
      height: isSelected ? 24 : 18,
      borderRadius: styleTokens.radius.full,
      backgroundColor: isSelected ? colors.onPrimary : colors.outline,
    },
  })
