/*
 * Puts a search field above a list of farmers and shows the dialog of a chosen farmer as a sheet
 * of the screen. State, texts and the step after a choice all come from useFarmers, so the screen
 * holds only layout.
 */
import { StyleSheet } from 'react-native'
import { FarmerInfoDialog, FarmerSearchInput, FarmersList } from '@/app/components/farmers'
import { styleTokens } from '@/app/core/theme'
import { Screen } from '@/app/frame/screen'
import { useFarmers } from './useFarmers'

/** Where everybody can look up a farmer. */
export function FarmersScreen() {
  const { copy, guard, searchText, setSearchText, farmers, farmerInfo, look } = useFarmers()
  return (
    <Screen guard={guard} title={copy.title} sheets={<FarmerInfoDialog controller={farmerInfo} />}>
      <FarmerSearchInput value={searchText} onChange={setSearchText} style={styles.search} />
      <FarmersList farmers={farmers} {...copy.list} onSelect={look} />
    </Screen>
  )
}

const styles = StyleSheet.create({
  search: { marginHorizontal: styleTokens.spacing.md, marginBottom: styleTokens.spacing.md },
})
