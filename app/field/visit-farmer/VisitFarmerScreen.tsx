/*
 * Lets a driver find the next farmer by list, by search or by the badge panel. The flags from
 * useVisitFarmer choose the layout: a search replaces the title and hides the toggle, and the
 * badge panel takes the place of the list. A chosen farmer is confirmed in the dialog, which is
 * passed as a sheet.
 */
import { StyleSheet, View } from 'react-native'
import { FarmerInfoDialog, FarmersList } from '@/app/components/farmers'
import { styleTokens } from '@/app/core/theme'
import { Screen } from '@/app/frame/screen'
import { ToggleButtons } from '@/app/kit/buttons'
import { SearchButton } from '@/app/kit/controls'
import { FarmerSearchHeader } from './FarmerSearchHeader'
import { ScanFarmerBadge } from './ScanFarmerBadge'
import { useVisitFarmer } from './useVisitFarmer'

/** Where a driver says which farmer is visited next. */
export function VisitFarmerScreen() {
  const { copy, guard, isSearching, isScanShown, farmers, farmerInfo, choose, ...visit } = useVisitFarmer()
  const searchHeader = (
    <FarmerSearchHeader value={visit.searchText} onChange={visit.setSearchText} onClose={visit.closeSearch} />
  )
  // The spread gives Screen either a header or a title, not both. isScanShown is false during a
  // search, so the list is there to show the matches.
  return (
    <Screen
      guard={guard}
      {...(isSearching ? { header: searchHeader } : { title: copy.title })}
      sheets={<FarmerInfoDialog controller={farmerInfo} />}
    >
      {!isSearching && (
        <View style={styles.ways}>
          <ToggleButtons buttons={copy.toggleButtons} selectedValue={visit.toggle} onSelect={visit.setToggle} />
          {!isScanShown && <SearchButton label={copy.searchPlaceholder} onPress={visit.openSearch} />}
        </View>
      )}
      {isScanShown ? <ScanFarmerBadge /> : <FarmersList farmers={farmers} {...copy.list} onSelect={choose} />}
    </Screen>
  )
}

const styles = StyleSheet.create({
  ways: { gap: styleTokens.spacing.md, padding: styleTokens.spacing.md, paddingTop: 0 },
})
