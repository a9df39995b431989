import { useState } from 'react'
import { StyleSheet, View } from 'react-native'
import { Text } from 'react-native-paper'
import { useSafeAreaInsets } from 'react-native-safe-area-context'
import { t } from '@/app/core/texts'
import { styleTokens, useAppTheme } from '@/app/core/theme'
import { StatusHeader } from '@/app/kit/headers/StatusHeader'
import { HubTabBar } from './HubTabBar'
import { type HubTabKey, hubTabs } from './hubTabs'

/** The home of everybody who works at the hub. */
export function HubHomeScreen() {
  const { colors } = useAppTheme()
  const { top } = useSafeAreaInsets()
  const [tab, setTab] = useState<HubTabKey>('barrels')
  return (
    <View role="main" style={[styles.screen, { paddingTop: top, backgroundColor: colors.surface }]}>
      <StatusHeader />
      <View style={styles.scene}>
        <Text variant="headlineMedium" role="heading" style={styles.title}>
          {t(hubTabs[tab].title)}
        </Text>
      </View>
      <HubTabBar selected={tab} onSelect={setTab} />
    </View>
  )
}

const styles = StyleSheet.create({
  screen: { flex: 1 },
  scene: { flex: 1 },
  title: { paddingHorizontal: styleTokens.spacing.md, paddingVertical: styleTokens.spacing.sm },
})
