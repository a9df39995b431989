/*
 * Shows what the hub has in store under two tabs, one for storages and one for jute bags.
 * useHubStorageHome holds the state, and this screen hands its values and setters to the controls
 * and lists. Both lists refresh through the same guard that wraps the screen.
 */
import { StyleSheet, View } from 'react-native'
import { FindJuteBagDialog, JuteBagRow, JuteBagsViewerDialogs } from '@/app/components/jute-bags'
import { styleTokens, useAppTheme } from '@/app/core/theme'
import { PagedList } from '@/app/frame/screen'
import { FilterChips, ToggleButtons } from '@/app/kit/buttons'
import { RoundIconButton } from '@/app/kit/buttons/RoundIconButton'
import { LabelNumberSearch } from '@/app/kit/controls'
import { StockList } from './StockList'
import { StorageCard } from './StorageCard'
import { StorageHomeTab, useHubStorageHome } from './useHubStorageHome'

/** The storage tab of the hub's home. */
export function HubStorageHomeScreen() {
  const { colors } = useAppTheme()
  // The tab, the filters and the search come from this hook and not from the controls below, which
  // are unmounted when the other tab is shown.
  const { copy, guard, tab, setTab, storages, juteBags, sheets } = useHubStorageHome()
  // Made while rendering because its colour follows the theme, unlike the fixed styles below.
  const row = { backgroundColor: colors.surfaceContainer, borderRadius: styleTokens.radius.md }
  // Only the chosen tab's controls and list are mounted. The dialogs stand outside that choice, so
  // turning to the other tab does not unmount them. A jute bag row may come without its juteBag,
  // and a press on such a row does nothing.
  return (
    <guard.ScreenGuardUI>
      <View style={styles.screen}>
        <ToggleButtons buttons={copy.tabs} selectedValue={tab} onSelect={setTab} style={styles.margin} />
        {tab === StorageHomeTab.Storages ? (
          <>
            <FilterChips
              chips={copy.storageTypes}
              selected={storages.storageType}
              onSelect={storages.setStorageType}
              isWide
            />
            <StockList
              load={storages.load}
              items={storages.items}
              keyOf={item => item.storage.id}
              renderItem={({ item }) => <StorageCard item={item} onPress={storages.open} />}
              hint={copy.noStoragesHint}
              refresh={guard}
            />
          </>
        ) : (
          <>
            <View style={[styles.search, styles.margin]}>
              <LabelNumberSearch
                value={juteBags.search}
                onChange={juteBags.setSearch}
                placeholder={copy.searchPlaceholder}
                style={styles.searchField}
              />
              <RoundIconButton glyph="magnify" label={copy.findLabel} onPress={juteBags.find} />
            </View>
            <FilterChips chips={copy.places} selected={juteBags.place} onSelect={juteBags.setPlace} isWide />
            <PagedList
              pager={juteBags.pager}
              renderRow={item => (
                <View style={row}>
                  <JuteBagRow item={item} onPress={() => item.juteBag && void juteBags.open(item.juteBag)} />
                </View>
              )}
              hint={copy.noJuteBagsHint}
              failedLabel={copy.failedToLoadLabel}
              refresh={guard}
              style={styles.list}
            />
          </>
        )}
      </View>
      <JuteBagsViewerDialogs controllers={sheets.viewer} />
      <FindJuteBagDialog controller={sheets.find} />
    </guard.ScreenGuardUI>
  )
}

/**
 * The screen sets no side margin of its own. The toggle buttons and the search row take theirs
 * from margin, and the jute bag list brings the same width as padding, so the three line up.
 */
const styles = StyleSheet.create({
  screen: { flex: 1, gap: styleTokens.spacing.sm, paddingTop: styleTokens.spacing.sm },
  margin: { marginHorizontal: styleTokens.spacing.md },
  search: { flexDirection: 'row', alignItems: 'center', gap: styleTokens.spacing.sm },
  searchField: { flex: 1 },
  list: {
    gap: styleTokens.spacing.sm,
    paddingTop: styleTokens.spacing.xs,
    paddingHorizontal: styleTokens.spacing.md,
  },
})
