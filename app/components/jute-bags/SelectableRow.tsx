import type { ReactNode } from 'react'
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native'
import { Text } from 'react-native-paper'
import { type AppTheme, styleTokens, TOUCH_TARGET, useAppTheme } from '@/app/core/theme'
import { TouchArea } from '@/app/kit/buttons/TouchArea'
import { MovingView } from '@/app/kit/motion/MovingView'
import { useGlowing } from '@/app/kit/motion/motions'

type SelectableRowProps = {
  /** Of several that can be chosen together, or of which one can. */
  role?: 'checkbox' | 'radio'
  /** Stands before the label. */
  mark?: ReactNode
  label: string
  middle?: ReactNode
  detail?: string
  isSelected: boolean
  /** Each new number lets the row flash once. */
  flashNonce?: number
  /** The flash tells that what was scanned can be chosen, or that it cannot. */
  isAccepted?: boolean
  onPress: () => void
  /** Of what stands in the row. */
  style?: StyleProp<ViewStyle>
  containerStyle?: StyleProp<ViewStyle>
}

/** A jute bag or a place that can be chosen, as a row or a cell. */
export function SelectableRow({
  role = 'radio',
  mark,
  label,
  middle,
  detail,
  isSelected,
  flashNonce,
  isAccepted = true,
  onPress,
  style,
  containerStyle,
}: SelectableRowProps) {
  const styles = getStyles(useAppTheme(), isSelected)
  return (
    <TouchArea role={role} aria-checked={isSelected} onPress={onPress} style={[styles.container, containerStyle]}>
      {flashNonce !== undefined && <Flash key={flashNonce} isAccepted={isAccepted} />}
      <View style={[styles.row, style]}>
        {mark}
        <Text variant="bodyLarge" style={[styles.label, detail && styles.beside]}>
          {label}
        </Text>
        {middle}
        {detail && (
          <Text variant="bodyMedium" style={[styles.detail, middle !== undefined && styles.column]}>
            {detail}
          </Text>
        )}
      </View>
    </TouchArea>
  )
}

function Flash({ isAccepted }: { isAccepted: boolean }) {
  const { colors } = useAppTheme()
  const backgroundColor = isAccepted ? colors.successContainer : colors.errorContainer
  return <MovingView style={[StyleSheet.absoluteFill, { backgroundColor }, useGlowing()]} />
}

const getStyles = ({ colors }: AppTheme, isSelected: boolean) =>
  StyleSheet.create({
    container: {
      minHeight: TOUCH_TARGET,
      justifyContent: 'center',
      borderRadius: styleTokens.radius.sm,
      backgroundColor: isSelected ? colors.primaryFixedDim : colors.surface,
      overflow: 'hidden',
    },
    row: {
      flexDirection: 'row',
      alignItems: 'center',
      gap: styleTokens.spacing.sm,
      paddingVertical: styleTokens.spacing.sm,
      paddingHorizontal: styleTokens.spacing.normal,
    },
    label: { flexShrink: 1 },
    beside: { flexGrow: 1 },
    detail: { flexShrink: 1, textAlign: 'right', color: colors.onSurfaceVariant },
    // What stands in the middle lines up from row to row.
    column: { width: '30%', flexShrink: 0 },
  })
