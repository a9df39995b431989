import type { ComponentProps } from 'react'
import { StyleSheet, View } from 'react-native'
import { FarmersList } from '@/app/components/farmers'
import { Farmer, FullName, registerFarmerPackage } from '@/domain/registry'
import { Section } from './Section'

// There is no client here that would have done it.
registerFarmerPackage()

export const makeFarmer = (first: string, last: string): Farmer => {
  const fullId = { entityType: 'Farmer', entityId: `${first} ${last}`, tenantId: '', facilityId: '' }
  return Object.assign(new Farmer(fullId), { name: FullName.construct({ first, last })._unsafeUnwrap() })
}

const farmers = [makeFarmer('Amina', 'Ngo'), makeFarmer('Kofi', 'Mensah'), makeFarmer('Nana Akosua', 'Boateng')]
const nothing = () => {}

const list: ComponentProps<typeof FarmersList> = {
  farmers,
  isReady: true,
  isError: false,
  isLoadingMore: false,
  errorLabel: 'Failed to load the list',
  emptyTitle: 'No farmers found',
  emptySubtitle: 'Try another name',
  onEndReached: nothing,
  onRetry: nothing,
  onSelect: nothing,
}
const states = {
  more: { isLoadingMore: true },
  'a page failed': { isError: true },
  failed: { farmers: [], isError: true },
  nobody: { farmers: [] },
  loading: { farmers: [], isReady: false },
}

export function FarmerPieces() {
  return (
    <Section title="Farmers">
      {Object.entries(states).map(([name, state]) => (
        <View key={name} style={styles.place}>
          <FarmersList {...list} {...state} />
        </View>
      ))}
    </Section>
  )
}

const styles = StyleSheet.create({ place: { height: 280 } })
