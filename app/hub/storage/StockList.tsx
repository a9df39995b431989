/*
 * Draws a list together with its states of loading, failure and emptiness. The rows come from
 * items, while load only tells which state to show. With rows on screen a failure is a compact
 * notice above them, and without rows it takes the place of the list's content.
 */
import { FlatList, type ListRenderItem, StyleSheet } from 'react-native'
import { t } from '@/app/core/texts'
import { styleTokens } from '@/app/core/theme'
import type { Load } from '@/app/frame/queries'
import { Hint, LoadFailed } from '@/app/frame/screen'
import { RefreshControl } from '@/app/platform/RefreshControl'

type StockListProps<Item> = {
  load: Load<readonly Item[]>
  /** Those of the loaded items that are looked for. */
  items: readonly Item[]
  /**
   * Has to differ from item to item, as the list tells its rows apart by it.
   */
  keyOf: (item: Item) => string
  renderItem: ListRenderItem<Item>
  hint: string
  refresh: { isRefreshing: boolean; refresh: () => void }
}

/** Everything of one kind that the hub has in store. */
export function StockList<Item>({ load, items, keyOf, renderItem, hint, refresh }: StockListProps<Item>) {
  const failedLabel = t('hub.shipments.failedToLoadLabel')
  // While a new attempt is loading, the error of the last one is not shown.
  const hasFailed = load.error !== undefined && !load.loading
  // Before the first answer an empty list shows nothing, as it is not yet known whether there is
  // anything. A filter that leaves no item brings up the hint too.
  const isEmpty = load.hasAnswer && !hasFailed
  return (
    <>
      {hasFailed && items.length > 0 && <LoadFailed isCompact load={load} label={failedLabel} />}
      <FlatList
        data={items}
        keyExtractor={keyOf}
        renderItem={renderItem}
        windowSize={5}
        style={styles.list}
        keyboardShouldPersistTaps="handled"
        contentContainerStyle={styles.content}
        refreshControl={<RefreshControl refreshing={refresh.isRefreshing} onRefresh={refresh.refresh} />}
        ListEmptyComponent={
          hasFailed ? <LoadFailed load={load} label={failedLabel} /> : isEmpty ? <Hint text={hint} /> : null
        }
      />
    </>
  )
}

const styles = StyleSheet.create({
  list: { flex: 1 },
  content: {
    flexGrow: 1,
    gap: styleTokens.spacing.sm,
    paddingTop: styleTokens.spacing.xs,
    paddingHorizontal: styleTokens.spacing.md,
    // The last row can be brought out from under what floats over the corner.
    paddingBottom: styleTokens.spacing.xxxxxl,
  },
})
