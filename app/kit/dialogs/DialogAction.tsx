/*
 * A text button for the bottom row of a dialog, whose caller picks the colour.
 */
import { StyleSheet } from 'react-native'
import { Text } from 'react-native-paper'
import { styleTokens, TOUCH_TARGET } from '@/app/core/theme'
import { TouchArea } from '../buttons/TouchArea'

/**
 * The colour comes after the fixed label style in the array, so it wins.
 */
export function DialogAction({ label, color, onPress }: { label: string; color: string; onPress: () => void }) {
  return (
    <TouchArea onPress={onPress} style={styles.action}>
      <Text variant="labelLarge" style={[styles.label, { color }]}>
        {label}
      </Text>
    </TouchArea>
  )
}

/**
 * The minimum sizes keep a short label such as "OK" easy to hit.
 */
const styles = StyleSheet.create({
  action: {
    minWidth: 96,
    minHeight: TOUCH_TARGET,
    justifyContent: 'center',
    alignItems: 'center',
    paddingHorizontal: styleTokens.spacing.normal,
  },
  label: { fontSize: 16, lineHeight: 24, textAlign: 'center' },
})
