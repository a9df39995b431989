/*
 * Switches the barrels tab between the barrels on site and those elsewhere. One table drives both
 * the buttons and the content, so a further pane needs only an entry there.
 */
import { useState } from 'react'
import { StyleSheet, View } from 'react-native'
import { BarrelsOffsiteContent } from '@/app/components/barrels-offsite'
import { t } from '@/app/core/texts'
import { styleTokens } from '@/app/core/theme'
import { ToggleButtons } from '@/app/kit/buttons'
import { HubBarrelsOnsiteContent } from './HubBarrelsOnsiteContent'

/**
 * The order of the entries is the order of the buttons, and on site is selected at first.
 */
const PANES = {
  onSite: { label: 'hub.hubBarrelsHome.toggleButtons.onSite', Content: HubBarrelsOnsiteContent },
  offSite: { label: 'hub.hubBarrelsHome.toggleButtons.offSite', Content: BarrelsOffsiteContent },
} as const
type PaneKey = keyof typeof PANES

/** The barrels tab of the hub's home: what waits to be done with those on site, and who has the others. */
export function HubBarrelsHomeScreen() {
  const [selected, setSelected] = useState<PaneKey>('onSite')
  // Only the selected pane is mounted. Unlike the tabs of the home screen, a pane loses its local
  // state when the other one is chosen.
  const { Content } = PANES[selected]
  // Object.keys is typed as plain strings, so the cast restores the pane keys.
  const buttons = (Object.keys(PANES) as PaneKey[]).map(value => ({ label: t(PANES[value].label), value }))
  return (
    <View style={styles.screen}>
      <ToggleButtons buttons={buttons} selectedValue={selected} onSelect={setSelected} style={styles.toggle} />
      <Content />
    </View>
  )
}

const styles = StyleSheet.create({
  screen: { flex: 1, gap: styleTokens.spacing.sm, paddingTop: styleTokens.spacing.sm },
  toggle: { marginHorizontal: styleTokens.spacing.md },
})
