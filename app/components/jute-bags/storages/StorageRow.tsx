/*
 * Draws one choosable place as a radio button with a label, an optional detail at the right and an
 * optional flash behind them. Whether it is selected comes from the caller and decides the
 * background colour, so a tap changes nothing until new props arrive. The flash is a separate
 * component, mounted under the nonce as its key.
 */
import { type StyleProp, StyleSheet, type TextStyle, View, type ViewStyle } from 'react-native'
import { Text } from 'react-native-paper'
import { type AppTheme, styleTokens, TOUCH_TARGET, useAppTheme } from '@/app/core/theme'
import { TouchArea } from '@/app/kit/buttons/TouchArea'
import { MovingView } from '@/app/kit/motion/MovingView'
import { useGlowing } from '@/app/kit/motion/motions'

type StorageRowProps = {
  label: string
  detail?: string
  detailStyle?: StyleProp<TextStyle>
  isSelected: boolean
  /** Each new number lets the row flash once. */
  flashNonce?: number
  onPress: () => void
  /** Of what stands in the row. */
  style?: StyleProp<ViewStyle>
  /**
   * Goes to the touch area itself, after its own styles, so it can override them and set how the
   * row shares a line with others.
   */
  containerStyle?: StyleProp<ViewStyle>
}

/** A place that can be chosen, as a row or a cell. */
export function StorageRow({
  label,
  detail,
  detailStyle,
  isSelected,
  flashNonce,
  onPress,
  style,
  containerStyle,
}: StorageRowProps) {
  const styles = getStyles(useAppTheme(), isSelected)
  return (
    <TouchArea role="radio" aria-checked={isSelected} onPress={onPress} style={[styles.container, containerStyle]}>
      {flashNonce !== undefined && <Flash key={flashNonce} />}
      <View style={[styles.row, style]}>
        <Text variant="bodyLarge" style={styles.label}>
          {label}
        </Text>
        {detail && (
          <Text variant="bodyMedium" style={[styles.detail, detailStyle]}>
            {detail}
          </Text>
        )}
      </View>
    </TouchArea>
  )
}

/**
 * A new nonce gives it a new key, so React mounts it afresh and the animation starts again even
 * for the same row. It is rendered before the texts and thus lies behind them, and the hidden
 * overflow of the container cuts it to the rounded corners.
 */
function Flash() {
  const { colors } = useAppTheme()
  return <MovingView style={[StyleSheet.absoluteFill, { backgroundColor: colors.successContainer }, useGlowing()]} />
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
    detail: { flex: 1, textAlign: 'right', color: colors.onSurfaceVariant },
  })
