/*
 * Frames its children with the theme's background, room for the system's bars and a back button.
 * The button and the system's own way back share one function, so `onLeave` runs for both.
 */
import { useIsFocused, useNavigation } from '@react-navigation/native'
import type { ReactNode } from 'react'
import { StyleSheet, View } from 'react-native'
import { Text } from 'react-native-paper'
import { useSafeAreaInsets } from 'react-native-safe-area-context'
import { styleTokens, TOUCH_TARGET, useAppTheme } from '@/app/core/theme'
import { ringRoom } from '@/app/kit/buttons/ringRoom'
import { TouchArea } from '@/app/kit/buttons/TouchArea'
import { useBackPress } from '@/app/platform/useBackPress'

type DeveloperScreenProps = {
  /** Done on the way back. */
  onLeave?: () => void
  children: ReactNode
}

/** What the screens for trying things out stand in. They are for staff, so their texts are not in the table. */
export function DeveloperScreen({ onLeave, children }: DeveloperScreenProps) {
  const { colors } = useAppTheme()
  const { top, bottom } = useSafeAreaInsets()
  const navigation = useNavigation()
  const goBack = () => {
    // Comes before the navigation and is not waited for.
    onLeave?.()
    navigation.goBack()
  }
  // A screen covered by another can stay mounted, so it gives up its handler while out of focus.
  // The hook itself is called on every drawing; just its answer decides.
  useBackPress(useIsFocused() ? goBack : undefined)

  // The top takes the larger of inset and spacing, while the bottom adds them up, so the last
  // child keeps a gap above the system's strip.
  const padding = { paddingTop: Math.max(top, styleTokens.spacing.md), paddingBottom: bottom + styleTokens.spacing.md }
  return (
    <View role="main" style={[styles.screen, padding, { backgroundColor: colors.background }]}>
      <TouchArea aria-label="Back" onPress={goBack} style={styles.back}>
        <Text variant="titleMedium">{'< Back'}</Text>
      </TouchArea>
      {children}
    </View>
  )
}

const styles = StyleSheet.create({
  screen: { flex: 1, gap: styleTokens.spacing.md, paddingHorizontal: styleTokens.spacing.md },
  back: { alignSelf: 'flex-start', minHeight: TOUCH_TARGET, justifyContent: 'center', ...ringRoom },
})
