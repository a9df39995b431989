/*
 * Draws the farmers list in five fixed states, one below the other. Three sample farmers, made as
 * the module loads, fill one ready pager, and the states are copies of it with a few fields
 * changed. SourcePieces borrows makeFarmer too.
 */
import { StyleSheet, View } from 'react-native'
import { FarmersList } from '@/app/components/farmers'
import type { Pager } from '@/app/frame/queries'
import { Farmer, FullName, registerFarmerPackage } from '@/domain/registry'
import { Section } from './Section'

// There is no client here that would have done it.
registerFarmerPackage()

export const makeFarmer = (first: string, last: string): Farmer => {
  const fullId = { entityType: 'Farmer', entityId: `${first} ${last}`, tenantId: '', facilityId: '' }
  // Unwrapping throws when FullName turns the parts down, so pass names it accepts. The id is the
  // joined name, so equal names give equal ids.
  return Object.assign(new Farmer(fullId), { name: FullName.construct({ first, last })._unsafeUnwrap() })
}

const farmers = [makeFarmer('Amina', 'Ngo'), makeFarmer('Kofi', 'Mensah'), makeFarmer('Nana Akosua', 'Boateng')]
const nothing = () => {}

const list: Pager<Farmer> = { rows: farmers, isReady: true, isLoadingMore: false, loadMore: nothing, load: nothing }
const error = new Error('The store is closed')
/**
 * Fields after the spread win: 'a page failed' keeps the three rows beside the error, while failed
 * has the error and no rows.
 */
const states: Record<string, Pager<Farmer>> = {
  more: { ...list, isLoadingMore: true },
  'a page failed': { ...list, error },
  failed: { ...list, rows: [], error },
  nobody: { ...list, rows: [] },
  loading: { ...list, rows: [], isReady: false },
}

export function FarmerPieces() {
  return (
    <Section title="Farmers">
      {Object.entries(states).map(([name, state]) => (
        <View key={name} style={styles.place}>
          <FarmersList
            farmers={state}
            errorLabel="Failed to load the list"
            emptyTitle="No farmers found"
            emptySubtitle="Try another name"
            onSelect={nothing}
          />
        </View>
      ))}
    </Section>
  )
}

const styles = StyleSheet.create({ place: { height: 280 } })
