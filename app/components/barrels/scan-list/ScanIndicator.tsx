/*
 * Shows one of two looks, chosen by a single flag, and holds no state of its own. The caller's
 * style comes last in the array, so it can override the size and even the fill.
 */
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native'
import { styleTokens, useAppTheme } from '@/app/core/theme'
import { CheckIcon, WifiIcon } from '@/app/kit/icons'

/**
 * Larger than both icons (44 and 36), so the badge takes the same room whichever of them is shown.
 */
const SIZE = 56

type ScanIndicatorProps = { isScanned?: boolean; style?: StyleProp<ViewStyle> }

/** Waves while the handset waits for a tag, a check mark when it has one. */
export function ScanIndicator({ isScanned = false, style }: ScanIndicatorProps) {
  const { colors } = useAppTheme()
  return (
    <View style={[styles.box, { backgroundColor: isScanned ? colors.success : colors.primary }, style]}>
      {isScanned ? (
        <CheckIcon width={44} height={44} color={colors.onSuccess} />
      ) : (
        <WifiIcon width={36} height={36} color={colors.onPrimary} />
      )}
    </View>
  )
}

const styles = StyleSheet.create({
  box: {
    width: SIZE,
    height: SIZE,
    justifyContent: 'center',
    alignItems: 'center',
    borderRadius: styleTokens.radius.lg,
  },
})
