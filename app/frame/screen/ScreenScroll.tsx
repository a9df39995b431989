import type { ReactNode, Ref } from 'react'
import { ScrollView, type StyleProp, StyleSheet, type ViewStyle } from 'react-native'
import { useSafeAreaInsets } from 'react-native-safe-area-context'
import { styleTokens } from '@/app/core/theme'
import { RefreshControl } from '@/app/platform/RefreshControl'

type ScreenScrollProps = {
  ref?: Ref<ScrollView>
  /** Lets people pull for news: the guard that fetches them. */
  refresh?: { isRefreshing: boolean; refresh: () => void }
  /** Of what it scrolls. */
  style?: StyleProp<ViewStyle>
  children: ReactNode
}

/** The content of a screen that is higher than some phones. Long lists scroll by themselves. */
export function ScreenScroll({ ref, refresh, style, children }: ScreenScrollProps) {
  const { bottom } = useSafeAreaInsets()
  return (
    <ScrollView
      ref={ref}
      refreshControl={refresh && <RefreshControl refreshing={refresh.isRefreshing} onRefresh={refresh.refresh} />}
      keyboardShouldPersistTaps="handled"
      contentContainerStyle={[styles.content, { paddingBottom: Math.max(bottom, styleTokens.spacing.md) }, style]}
    >
      {children}
    </ScrollView>
  )
}

const styles = StyleSheet.create({
  content: { flexGrow: 1, gap: styleTokens.spacing.md, padding: styleTokens.spacing.md },
})
