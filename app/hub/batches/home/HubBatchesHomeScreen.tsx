/*
 * Shows the batches of the hub in two tabs, with chips that narrow those in progress by place. The
 * state, the lists and the texts come from the home hook, and the component lays them out inside
 * the guard's UI. Choosing a tab changes both the pager and the key of the list, so a new list is
 * mounted. Pressing a card leads to the progress of that batch, and the floating button to the
 * route for a new one.
 */
import { StyleSheet, View } from 'react-native'
import { navigate, ROUTES } from '@/app/core/routes'
import { styleTokens } from '@/app/core/theme'
import { PagedList } from '@/app/frame/screen'
import { FilterChips, FloatingButton, ToggleButtons } from '@/app/kit/buttons'
import type { Batch } from '@/domain/processing'
import { BatchCard } from './BatchCard'
import { useHubBatchesHome } from './useHubBatchesHome'

/**
 * Needs nothing from the component, so it stands outside and is the same function on each render.
 */
const openBatch = ({ id: batchId }: Batch) => navigate(ROUTES.HUB_BATCH_PROGRESS, { batchId })

/** The batches tab of the hub's home. */
export function HubBatchesHomeScreen() {
  // What stays under home already fits the chosen tab: home.batches is the pager of that tab and
  // not a pair of both.
  const { copy, guard, ...home } = useHubBatchesHome()
  return (
    <guard.ScreenGuardUI>
      <View style={styles.screen}>
        <ToggleButtons buttons={copy.tabs} selectedValue={home.tab} onSelect={home.setTab} style={styles.margin} />
        {home.isInProgress && (
          <FilterChips chips={copy.locations} selected={home.locationType} onSelect={home.setLocationType} isWide />
        )}
        <PagedList
          // The other list begins at its top.
          key={home.tab}
          pager={home.batches}
          renderRow={batch => <BatchCard batch={batch} dryingTables={home.dryingTablesOf(batch)} onPress={openBatch} />}
          hint={copy.noBatchesHint}
          failedLabel={copy.failedToLoadLabel}
          refresh={guard}
          style={styles.list}
        />
        <FloatingButton glyph="plus" label={copy.newBatchLabel} onPress={() => navigate(ROUTES.HUB_NEW_BATCH)} />
      </View>
    </guard.ScreenGuardUI>
  )
}

const styles = StyleSheet.create({
  screen: { flex: 1, gap: styleTokens.spacing.sm, paddingTop: styleTokens.spacing.sm },
  margin: { marginHorizontal: styleTokens.spacing.md },
  list: {
    gap: styleTokens.spacing.sm,
    paddingTop: styleTokens.spacing.xs,
    paddingHorizontal: styleTokens.spacing.md,
    // The last card can be brought out from under the floating button.
    paddingBottom: styleTokens.spacing.xxxxxl + styleTokens.spacing.md,
  },
})
