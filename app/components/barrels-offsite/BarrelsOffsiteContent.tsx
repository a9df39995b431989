/*
 * Loads the groups of barrels that are away from the facility and shows them as cards under a
 * filter, with a total at the end. One hook brings the groups and the photos of farmers, another
 * the names and photos of users, and `toCard` joins them by holder. Filtering, sorting and adding
 * up happen on each render from the loaded groups, so the chosen type is no part of what is
 * loaded.
 */
import { useState } from 'react'
import { FlatList, StyleSheet, View } from 'react-native'
import { Text } from 'react-native-paper'
import { t } from '@/app/core/texts'
import { styleTokens } from '@/app/core/theme'
import { useScreenGuard } from '@/app/frame/guard'
import { useFacilityUsers } from '@/app/frame/queries'
import { Hint, LoadFailed } from '@/app/frame/screen'
import { RefreshControl } from '@/app/platform/RefreshControl'
import { BARREL_LOCATION_TYPE_FARMER } from '@/domain/collection'
import { BarrelLocationTypeFilter } from './BarrelLocationTypeFilter'
import type { OffsiteBarrelsGroup, OffsiteLocationType } from './findOffsiteBarrels'
import { OffsiteBarrelsCard } from './OffsiteBarrelsCard'
import { useOffsiteBarrels } from './useOffsiteBarrels'

const totalLabel = (count: number, type?: OffsiteLocationType): string => {
  if (!type) return t('general.barrelsOffSite.total', { count })
  const isAtFarmer = type === BARREL_LOCATION_TYPE_FARMER
  return t(isAtFarmer ? 'general.barrelsOffSite.totalAtFarmers' : 'general.barrelsOffSite.totalInTransit', { count })
}

/** Where the barrels are that are not at the facility: who has the most of them comes first. */
export function BarrelsOffsiteContent() {
  const guard = useScreenGuard({ isOnline: true })
  const { groups, farmerPhotos } = useOffsiteBarrels({ isOnline: true })
  const { getUserFullName, getUserPhotoUrl } = useFacilityUsers()
  const [selected, setSelected] = useState<OffsiteLocationType>()

  // `holderId` is the id of a farmer or of a user, depending on `locationType`, so the type has to
  // be checked before the id is looked up. A farmer who isn't known here gives a card without a
  // name.
  const toCard = (group: OffsiteBarrelsGroup) => {
    const { locationType, holderId, farmer } = group
    return locationType === BARREL_LOCATION_TYPE_FARMER
      ? { group, name: farmer?.name.getFullName(), photoUrl: farmerPhotos.get(holderId) }
      : { group, name: getUserFullName(holderId), photoUrl: getUserPhotoUrl(holderId) }
  }
  // `filter` and `map` make new arrays, so `sort`, which works in place, leaves the loader's
  // result as it is. Equal counts are ordered by name, and a missing name compares as empty text,
  // which puts it first among its equals.
  const cards = groups.result
    .filter(({ locationType }) => !selected || locationType === selected)
    .map(toCard)
    .sort((a, b) => b.group.barrelsCount - a.group.barrelsCount || (a.name ?? '').localeCompare(b.name ?? ''))
  // Adds up barrels, not cards: groups of 2, 2 and 1 give 5, and only those of the chosen type are
  // in it.
  const total = cards.reduce((count, { group }) => count + group.barrelsCount, 0)

  // Groups that are there stay on screen during a new load, since the guard is told of loading
  // only while there is no answer yet. A failure shows once loading has ended, in compact form
  // when the list still stands below it.
  return (
    <guard.ScreenGuardUI isLoading={groups.loading && !groups.hasAnswer}>
      <View style={styles.pane}>
        <BarrelLocationTypeFilter selected={selected} onSelect={setSelected} />
        {groups.error && !groups.loading && <LoadFailed isCompact={groups.hasAnswer} load={groups} />}
        {groups.hasAnswer && (
          <FlatList
            data={cards}
            keyExtractor={({ group }) => group.key}
            renderItem={({ item }) => <OffsiteBarrelsCard {...item} />}
            refreshControl={<RefreshControl refreshing={guard.isRefreshing} onRefresh={guard.refresh} />}
            ListEmptyComponent={<Hint text={t('general.barrelsOffSite.noBarrelsHint')} />}
            ListFooterComponent={
              cards.length > 0 ? (
                <Text variant="titleMedium" style={styles.total}>
                  {totalLabel(total, selected)}
                </Text>
              ) : null
            }
            style={styles.list}
            contentContainerStyle={styles.cards}
          />
        )}
      </View>
    </guard.ScreenGuardUI>
  )
}

const styles = StyleSheet.create({
  pane: { flex: 1 },
  list: { flex: 1 },
  cards: { flexGrow: 1, gap: styleTokens.spacing.normal, padding: styleTokens.spacing.md },
  total: { textAlign: 'center' },
})
