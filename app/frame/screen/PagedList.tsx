import type { ReactElement, Ref } from 'react'
import { FlatList, type StyleProp, StyleSheet, type ViewStyle } from 'react-native'
import { styleTokens } from '@/app/core/theme'
import type { Pager } from '@/app/frame/queries'
import { Spinner } from '@/app/kit/motion/Spinner'
import { RefreshControl } from '@/app/platform/RefreshControl'
import { Hint } from './Hint'
import { LoadFailed } from './LoadFailed'

type PagedListProps<Row> = {
  ref?: Ref<FlatList<Row>>
  /** What `usePager` gave. */
  pager: Pager<Row>
  renderRow: (row: Row) => ReactElement
  /** Stands in the place of an empty list: a text, or something drawn. */
  hint: string | ReactElement
  /** What is said when rows could not be read. */
  failedLabel?: string
  /** Lets people pull for news: the guard that fetches them. */
  refresh?: { isRefreshing: boolean; refresh: () => void }
  /** Of what it scrolls. */
  style?: StyleProp<ViewStyle>
}

/**
 * A long list in each of its states. Rows that were read stay, whatever becomes of those after them. It needs a place of
 * its own height: in an endless one it would read to the end at once.
 */
export function PagedList<Row extends { id: string }>(props: PagedListProps<Row>) {
  const { ref, pager, renderRow, hint, failedLabel, refresh, style } = props
  if (!pager.isReady) return <Spinner style={styles.spinner} />

  const { rows, error, isLoadingMore } = pager
  const nothing = typeof hint === 'string' ? <Hint text={hint} /> : hint
  return (
    <FlatList
      ref={ref}
      data={rows}
      keyExtractor={row => row.id}
      renderItem={({ item }) => renderRow(item)}
      windowSize={5}
      onEndReached={pager.loadMore}
      onEndReachedThreshold={0.5}
      refreshControl={refresh && <RefreshControl refreshing={refresh.isRefreshing} onRefresh={refresh.refresh} />}
      ListEmptyComponent={error ? <LoadFailed load={pager} label={failedLabel} /> : nothing}
      ListFooterComponent={
        <>
          {isLoadingMore && <Spinner size={28} style={styles.more} />}
          {error && rows.length > 0 && <LoadFailed isCompact load={pager} label={failedLabel} />}
        </>
      }
      showsVerticalScrollIndicator={false}
      keyboardShouldPersistTaps="handled"
      tabIndex={0}
      contentContainerStyle={[styles.content, style]}
    />
  )
}

const styles = StyleSheet.create({
  spinner: { margin: 'auto' },
  more: { alignSelf: 'center', margin: styleTokens.spacing.md },
  // Hints stand in the middle, and can be pulled for news too.
  content: { flexGrow: 1, paddingBottom: styleTokens.spacing.md },
})
