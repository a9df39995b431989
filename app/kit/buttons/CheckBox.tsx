import { StyleSheet } from 'react-native'
import { Text } from 'react-native-paper'
import { Glyph, styleTokens, TOUCH_TARGET, useAppTheme } from '@/app/core/theme'
import { ringRoom } from './ringRoom'
import { TouchArea } from './TouchArea'

type CheckBoxProps = { label: string; isChecked: boolean; onChange: (isChecked: boolean) => void }

/** Something that is so or not. The words can be pressed as well as the box. */
export function CheckBox({ label, isChecked, onChange }: CheckBoxProps) {
  return (
    <TouchArea role="checkbox" aria-checked={isChecked} onPress={() => onChange(!isChecked)} style={styles.row}>
      <CheckMark isChecked={isChecked} />
      <Text variant="bodyLarge" style={styles.label}>
        {label}
      </Text>
    </TouchArea>
  )
}

/** The box alone, for something larger that can be ticked. */
export function CheckMark({ isChecked }: { isChecked: boolean }) {
  const { colors } = useAppTheme()
  return (
    <Glyph
      name={isChecked ? 'checkbox-marked' : 'checkbox-blank-outline'}
      size={24}
      color={isChecked ? colors.primary : colors.onSurfaceVariant}
    />
  )
}

const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: styleTokens.spacing.normal,
    minHeight: TOUCH_TARGET,
    ...ringRoom,
  },
  label: { flexShrink: 1 },
})
