/*
 * Holds the selected tab of the hub's home and lays out status header, title, scene and tab bar. A
 * scene is mounted when its tab is first selected and stays mounted afterwards, hidden while
 * another tab is shown. The batches menu lives here, above the tabs, because its items go to the
 * header while its scan dialog is rendered beside the scenes.
 */
import { useState } from 'react'
import { StyleSheet, View } from 'react-native'
import { useSafeAreaInsets } from 'react-native-safe-area-context'
import { t } from '@/app/core/texts'
import { useAppTheme } from '@/app/core/theme'
import { ScreenPart } from '@/app/frame/guard/ScreenPart'
import { StatusHeader } from '@/app/kit/headers/StatusHeader'
import { HubHomeHeader } from './HubHomeHeader'
import { HubTabBar } from './HubTabBar'
import { type HubTabKey, hubTabKeys, hubTabs } from './hubTabs'
import { ScanBatchDialog } from './ScanBatchDialog'
import { useBatchesMenu } from './useBatchesMenu'

/** The home of everybody who works at the hub. */
export function HubHomeScreen() {
  const { colors } = useAppTheme()
  const { top } = useSafeAreaInsets()
  const batchesMenu = useBatchesMenu()
  const [tab, setTab] = useState<HubTabKey>('barrels')
  // Starts with the first tab alone, so the other scenes do no work until somebody selects them.
  const [visited, setVisited] = useState<ReadonlySet<HubTabKey>>(new Set([tab]))
  const select = (next: HubTabKey) => {
    setTab(next)
    // React notices a new set, but not a change inside the old one. Selecting a tab again adds no
    // duplicate.
    setVisited(new Set([...visited, next]))
  }
  const { title, isUntitled } = hubTabs[tab]
  return (
    <View role="main" style={[styles.screen, { paddingTop: top, backgroundColor: colors.surface }]}>
      <StatusHeader />
      {!isUntitled && <HubHomeHeader title={t(title)} menuItems={tab === 'batches' ? batchesMenu.items : undefined} />}
      {hubTabKeys
        .filter(key => visited.has(key))
        .map(key => {
          // The scenes follow the order of the tab keys, not of the visits: after barrels, storage
          // and batches they stand as barrels, batches, storage. The stable key keeps each one
          // mounted when another is inserted before it.
          const { Scene } = hubTabs[key]
          return (
            <View key={key} style={key === tab ? styles.scene : styles.hidden}>
              <ScreenPart isShown={key === tab}>
                <Scene />
              </ScreenPart>
            </View>
          )
        })}
      <HubTabBar selected={tab} onSelect={select} />
      <ScanBatchDialog controller={batchesMenu.scanBatch} />
    </View>
  )
}

const styles = StyleSheet.create({
  screen: { flex: 1 },
  scene: { flex: 1 },
  // What somebody typed or chose in a tab is there when they come back to it.
  hidden: { display: 'none' },
})
