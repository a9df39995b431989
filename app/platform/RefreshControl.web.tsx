import type { ReactNode } from 'react'
import { ActivityIndicator, Pressable, type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native'
import { Icon, useTheme } from 'react-native-paper'
import type { RefreshControlProps } from './RefreshControl'

type FromScrollView = { style?: StyleProp<ViewStyle>; children?: ReactNode }

/**
 * For the `refreshControl` of a scroll view or list. A page can't be pulled, so a button lies over its corner: not
 * the one by the thumb, where some screens have a button of their own.
 */
export function RefreshControl({ refreshing, onRefresh, style, children }: RefreshControlProps & FromScrollView) {
  const { colors } = useTheme()
  return (
    <View style={[styles.area, style]}>
      {children}
      <Pressable
        role="button"
        aria-label="Refresh"
        aria-busy={refreshing}
        // Disabled, it would lose the keyboard's focus for good.
        onPress={refreshing ? undefined : onRefresh}
        style={styles.button}
      >
        <View style={[styles.disc, { backgroundColor: colors.surface }]}>
          {refreshing ? (
            <ActivityIndicator color={colors.primary} />
          ) : (
            <Icon source="refresh" size={20} color={colors.primary} />
          )}
        </View>
      </Pressable>
    </View>
  )
}

const styles = StyleSheet.create({
  area: { flexGrow: 1, flexShrink: 1 },
  button: {
    position: 'absolute',
    bottom: 0,
    left: 0,
    width: 48,
    height: 48,
    justifyContent: 'center',
    alignItems: 'center',
    borderRadius: 24,
  },
  // Smaller than what the finger finds, so that it covers no text of a card in the corner.
  disc: {
    width: 32,
    height: 32,
    justifyContent: 'center',
    alignItems: 'center',
    borderRadius: 16,
    boxShadow: '0 1px 4px rgba(0, 0, 0, 0.3)',
  },
})
