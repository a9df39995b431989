import { StyleSheet } from 'react-native'
import { Text } from 'react-native-paper'
import { Glyph, styleTokens, TOUCH_TARGET, useAppTheme } from '@/app/core/theme'
import { TouchArea } from './TouchArea'

type CheckBoxProps = { label: string; isChecked: boolean; onChange: (isChecked: boolean) => void }

/** Something that is so or not. The words can be pressed as well as the box. */
export function CheckBox({ label, isChecked, onChange }: CheckBoxProps) {
  const { colors } = useAppTheme()
  return (
    <TouchArea role="checkbox" aria-checked={isChecked} onPress={() => onChange(!isChecked)} style={styles.row}>
      <Glyph
        name={isChecked ? 'checkbox-marked' : 'checkbox-blank-outline'}
        size={24}
        color={isChecked ? colors.primary : colors.onSurfaceVariant}
      />
      <Text variant="bodyLarge" style={styles.label}>
        {label}
      </Text>
    </TouchArea>
  )
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: styleTokens.spacing.normal, minHeight: TOUCH_TARGET },
  label: { flexShrink: 1 },
})
