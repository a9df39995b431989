import { type ComponentType, useState } from 'react'
import { StyleSheet, View } from 'react-native'
import { Text } from 'react-native-paper'
import { useSafeAreaInsets } from 'react-native-safe-area-context'
import { type TextKey, t } from '@/app/core/texts'
import { styleTokens, useAppTheme } from '@/app/core/theme'
import { StatusHeader } from '@/app/kit/headers/StatusHeader'
import { HubTabBar } from './HubTabBar'
import { type HubTabKey, hubTabKeys, hubTabs } from './hubTabs'

/** The home of everybody who works at the hub. */
export function HubHomeScreen() {
  const { colors } = useAppTheme()
  const { top } = useSafeAreaInsets()
  const [tab, setTab] = useState<HubTabKey>('barrels')
  const [visited, setVisited] = useState<ReadonlySet<HubTabKey>>(new Set([tab]))
  const select = (next: HubTabKey) => {
    setTab(next)
    setVisited(new Set([...visited, next]))
  }
  return (
    <View role="main" style={[styles.screen, { paddingTop: top, backgroundColor: colors.surface }]}>
      <StatusHeader />
      {hubTabKeys
        .filter(key => visited.has(key))
        .map(key => (
          <View key={key} style={key === tab ? styles.scene : styles.hidden}>
            <HubScene {...hubTabs[key]} />
          </View>
        ))}
      <HubTabBar selected={tab} onSelect={select} />
    </View>
  )
}

function HubScene({ Scene, title }: { Scene?: ComponentType; title: TextKey }) {
  if (Scene) return <Scene />
  return (
    <Text variant="headlineMedium" role="heading" style={styles.title}>
      {t(title)}
    </Text>
  )
}

const styles = StyleSheet.create({
  screen: { flex: 1 },
  scene: { flex: 1 },
  // What somebody typed or chose in a tab is there when they come back to it.
  hidden: { display: 'none' },
  title: { paddingHorizontal: styleTokens.spacing.md, paddingVertical: styleTokens.spacing.sm },
})
