import { useNavigation } from '@react-navigation/native'
import type { ReactNode } from 'react'
import { StyleSheet, View } from 'react-native'
import { useSafeAreaInsets } from 'react-native-safe-area-context'
import { styleTokens, useAppTheme } from '@/app/core/theme'
import { NavHeader } from '@/app/kit/headers/NavHeader'

/** The header of a screen that begins with what its content adds up to. */
export function SummaryHeader({ title, children }: { title: string; children: ReactNode }) {
  const { colors } = useAppTheme()
  const navigation = useNavigation()
  const { top } = useSafeAreaInsets()
  // The colour goes on behind the system's bar.
  const behindBar = { marginTop: -top, paddingTop: Math.max(top, styleTokens.spacing.md) }
  return (
    <View style={[styles.header, behindBar, { backgroundColor: colors.surfaceContainer }]}>
      <NavHeader title={title} onBack={navigation.goBack} />
      {children}
    </View>
  )
}

const styles = StyleSheet.create({
  header: {
    paddingBottom: styleTokens.spacing.md,
    borderBottomLeftRadius: styleTokens.radius.xl,
    borderBottomRightRadius: styleTokens.radius.xl,
  },
})
