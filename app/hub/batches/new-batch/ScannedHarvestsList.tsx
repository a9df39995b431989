/*
 * Draws the scanned barrels as one flat list in which each harvest is a row followed by the rows
 * of its barrels. The groups are flattened into rows that carry a key and a function that draws
 * them, so the FlatList need not know the two kinds apart. When another barrel is marked as just
 * read, the list scrolls back to the top, where groupByHarvest puts the newest scan.
 */
import { type ReactElement, useEffect, useRef } from 'react'
import { FlatList, StyleSheet, View } from 'react-native'
import { ScanListItem, WhichVolume, WhichWeight } from '@/app/components/barrels'
import { getStyles as getRowStyles } from '@/app/components/barrels/scan-list/ScanList'
import { type AppTheme, styleTokens, useAppTheme } from '@/app/core/theme'
import type { Barrel, BarrelId } from '@/domain/collection'
import { getHarvestAccentColor, HarvestPlotInfo } from './HarvestPlotInfo'
import type { ScannedHarvestGroup } from './scannedHarvestGroups'

type ScannedHarvestsListProps = {
  groups: readonly ScannedHarvestGroup[]
  /** The barrel that was just read. */
  markedBarrelId?: BarrelId
  /** Scrolls with the list: a short phone has no room for both. */
  header: ReactElement
}

/**
 * Harvest and barrel ids end up as keys in the same list, so they must differ from one another as
 * well as among themselves.
 */
type Row = { key: string; draw: () => ReactElement }

/** The scanned barrels under the harvests that they belong to. */
export function ScannedHarvestsList({ groups, markedBarrelId, header }: ScannedHarvestsListProps) {
  const theme = useAppTheme()
  const styles = getStyles(theme)
  const list = useRef<FlatList<Row>>(null)
  // What was just read is on top.
  useEffect(() => {
    // Runs when the id changes. Reading the same barrel twice in a row does not scroll again, and
    // neither does clearing the mark.
    if (markedBarrelId) list.current?.scrollToOffset({ offset: 0 })
  }, [markedBarrelId])

  // The position is that of the group, not of the row: it picks the accent colour, and from the
  // second harvest on it adds the gap and the rounded top edge.
  const toHarvestRow = ({ farmHarvest, ...names }: ScannedHarvestGroup, position: number): Row => ({
    key: farmHarvest.id,
    draw: () => (
      <View style={[styles.row, styles.harvest, position > 0 && styles.further]}>
        <HarvestPlotInfo
          plotName={names.plotName}
          farmerName={names.farmerName}
          accentColor={getHarvestAccentColor(theme, position)}
        />
      </View>
    ),
  })
  // isLast means last within its harvest, so each group gets its own closed bottom edge, not just
  // the end of the list.
  const toBarrelRow = (barrel: Barrel, isLast: boolean): Row => ({
    key: barrel.id,
    draw: () => (
      <ScanListItem
        barrel={barrel}
        isMarked={barrel.id === markedBarrelId}
        withVolume={WhichVolume.Harvest}
        withWeight={WhichWeight.Wet}
        style={[styles.row, isLast && [styles.lastRow, styles.end]]}
      />
    ),
  })
  // Two harvests with 2 and 1 barrels make five rows: harvest, barrel, barrel, harvest, barrel.
  // The second and third barrels are the last of their groups.
  const rows = groups.flatMap((group, position) => [
    toHarvestRow(group, position),
    ...group.barrels.map((barrel, index) => toBarrelRow(barrel, index === group.barrels.length - 1)),
  ])

  return (
    <FlatList
      ref={list}
      data={rows}
      keyExtractor={({ key }) => key}
      renderItem={({ item }) => item.draw()}
      ListHeaderComponent={header}
      showsVerticalScrollIndicator={false}
      // Every scan draws the rows anew: no more of them than a thumb reaches at once.
      windowSize={3}
      tabIndex={0}
      contentContainerStyle={styles.content}
      style={styles.filling}
    />
  )
}

/**
 * The row styles of the shared scan list come first, and the ones below are added to them. A name
 * used in both would take the version from here.
 */
const getStyles = (theme: AppTheme) => ({
  ...getRowStyles(theme),
  ...StyleSheet.create({
    content: { paddingHorizontal: styleTokens.spacing.md, paddingBottom: styleTokens.spacing.md },
    harvest: { paddingVertical: styleTokens.spacing.sm, paddingHorizontal: styleTokens.spacing.normal },
    further: {
      marginTop: styleTokens.spacing.sm,
      borderTopWidth: 1,
      borderTopLeftRadius: styleTokens.radius.lg,
      borderTopRightRadius: styleTokens.radius.lg,
    },
  }),
})
