/*
 * Lists the barrels at the facility that await cleaning, with totals by type and a filter, and
 * leads to the screen where they are marked as clean. The barrels are loaded once, and `ofType`
 * derives the totals and the visible rows from that one result. The chosen type is local state and
 * changes the rows only.
 */
import { useState } from 'react'
import { FlatList, StyleSheet } from 'react-native'
import { ScanListItem, TotalsSummary, useBarrelsAtFacility } from '@/app/components/barrels'
import { navigate, ROUTES } from '@/app/core/routes'
import { t } from '@/app/core/texts'
import { styleTokens, useAppTheme } from '@/app/core/theme'
import { useScreenGuard } from '@/app/frame/guard'
import { CornerAction, Hint, Screen, SummaryHeader } from '@/app/frame/screen'
import { WifiIcon } from '@/app/kit/icons'
import { DirtyBarrelImage } from '@/app/kit/pictures'
import {
  BARREL_LOCATION_STATUS_AWAITING_CLEANING,
  BARREL_TYPE_SMALL,
  BARREL_TYPE_STANDARD,
  BARREL_TYPE_STANDARD2,
  type BarrelType,
} from '@/domain/collection'
import { BarrelTypeFilter } from './BarrelTypeFilter'

/**
 * This order holds for the totals and for the chips. A type that is not listed here would still
 * count in the overall total, but would have neither an item nor a chip of its own.
 */
const TYPES = [BARREL_TYPE_SMALL, BARREL_TYPE_STANDARD, BARREL_TYPE_STANDARD2] as const

/** The barrels that wait to be washed. */
export function HubDirtyBarrelsScreen() {
  const copy = useHubDirtyBarrelsScreenCopy()
  const { colors } = useAppTheme()
  const guard = useScreenGuard({ isOnline: true })
  // Sorted by label number in the query; filtering keeps that order, so the rows need no sorting
  // afterwards.
  const load = useBarrelsAtFacility({
    locationStatus: BARREL_LOCATION_STATUS_AWAITING_CLEANING,
    $orderBy: ['labelNumber'],
  })
  // Undefined stands for all types, which is also what the first chip of the filter selects.
  const [selected, setSelected] = useState<BarrelType>()
  // Without a type every barrel passes. Of five barrels with two small ones, `ofType()` gives five
  // and `ofType(BARREL_TYPE_SMALL)` gives two. It runs on each render, even before an answer, so
  // `result` has to be an array from the start.
  const ofType = (type?: BarrelType) => load.result.filter(({ barrelType }) => !type || barrelType === type)
  // The totals wait for `hasAnswer`, or the header would show figures before anything was loaded.
  // They count by type and not by `selected`, so they stay the same when a chip is pressed.
  return (
    <Screen
      guard={guard}
      load={load}
      failedLabel={t('general.barrelSelectManuallyList.failedToLoadErrorLabel')}
      header={
        <SummaryHeader title={copy.headerTitle}>
          {load.hasAnswer && (
            <TotalsSummary
              image={DirtyBarrelImage}
              total={load.result.length}
              items={TYPES.map(type => ({ title: copy.barrelTypeLabels[type], count: ofType(type).length }))}
            />
          )}
        </SummaryHeader>
      }
      footer={
        <CornerAction
          icon={<WifiIcon color={colors.onPrimaryContainer} />}
          label={copy.markAsCleanLabel}
          onPress={() => navigate(ROUTES.HUB_CLEAN_DIRTY_BARRELS)}
        />
      }
    >
      <BarrelTypeFilter
        types={TYPES}
        labels={copy.barrelTypeLabels}
        allLabel={copy.allLabel}
        selected={selected}
        onSelect={setSelected}
        style={styles.filter}
      />
      <FlatList
        data={ofType(selected)}
        keyExtractor={({ id }) => id}
        renderItem={({ item }) => (
          <ScanListItem barrel={item} style={[styles.row, { borderBottomColor: colors.outlineVariant }]} />
        )}
        ListEmptyComponent={<Hint text={copy.noBarrelsHint} />}
        tabIndex={0}
        contentContainerStyle={styles.list}
      />
    </Screen>
  )
}

/**
 * The labels are keyed by barrel type and shared by totals and chips. The filter requires one for
 * each type, so a new barrel type needs an entry here to compile.
 */
const useHubDirtyBarrelsScreenCopy = () => ({
  headerTitle: t('hub.dirtyBarrels.headerTitle'),
  allLabel: t('hub.dirtyBarrels.all'),
  noBarrelsHint: t('hub.dirtyBarrels.noBarrelsHint'),
  markAsCleanLabel: t('hub.dirtyBarrels.markAsClean'),
  barrelTypeLabels: {
    [BARREL_TYPE_SMALL]: t('common.barrelTypes.small'),
    [BARREL_TYPE_STANDARD]: t('common.barrelTypes.standard'),
    [BARREL_TYPE_STANDARD2]: t('common.barrelTypes.standardNew'),
  },
})

/**
 * `flexGrow` lets the content fill the list's height even without rows, which gives the hint the
 * whole space.
 */
const styles = StyleSheet.create({
  filter: { marginVertical: styleTokens.spacing.sm },
  list: { flexGrow: 1, paddingHorizontal: styleTokens.spacing.md },
  row: { borderBottomWidth: 1 },
})
