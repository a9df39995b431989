/*
 * Draws the pager's barrels as pressable rows and marks the chosen one. It keeps no choice itself:
 * a press goes out through `onSelect` and comes back as `selectedBarrel`. When the frame's layout
 * changes, the frame and the chosen row are measured, and the list scrolls if the row has slipped
 * below the edge.
 */
import { useRef } from 'react'
import { type FlatList, StyleSheet, View } from 'react-native'
import { type Barrels, ScanListItem } from '@/app/components/barrels'
import { t } from '@/app/core/texts'
import { useAppTheme } from '@/app/core/theme'
import type { Pager } from '@/app/frame/queries'
import { PagedList } from '@/app/frame/screen'
import type { Barrel } from '@/domain/collection'

export const BarrelSelectManuallyDisplayMode = {
  DEFAULT: 'Default',
  WITH_CONTENTS_STATUS: 'WithContentsStatus',
} as const
/**
 * Derived from the values above, so a new mode has to be added only there.
 */
export type BarrelSelectManuallyDisplayMode =
  (typeof BarrelSelectManuallyDisplayMode)[keyof typeof BarrelSelectManuallyDisplayMode]

type BarrelSelectManuallyListProps = {
  barrels: Pager<Barrel>
  selectedBarrel?: Barrel
  /** Those that the screen has already. */
  collected?: Barrels
  displayMode?: BarrelSelectManuallyDisplayMode
  onSelect: (barrel: Barrel) => void
}

/** Barrels to choose from, by their labels. */
export function BarrelSelectManuallyList({
  barrels,
  selectedBarrel,
  collected,
  displayMode,
  onSelect,
}: BarrelSelectManuallyListProps) {
  const { colors } = useAppTheme()
  const frame = useRef<View>(null)
  const list = useRef<FlatList<Barrel>>(null)
  // Only the chosen row carries this ref. While there is none on screen it is null, and the
  // measuring ends without a scroll.
  const selectedRow = useRef<View>(null)

  /** What the choice brings up below takes room from the list, maybe that of the chosen row. */
  const keepSelectedInSight = () =>
    frame.current?.measureInWindow((_left, top, _width, height) =>
      selectedRow.current?.measureInWindow((_rowLeft, rowTop, _rowWidth, rowHeight) => {
        // Both are measured in the window, so their lower edges compare directly. A frame from 200
        // with height 300 ends at 500; a row from 470 with height 57 ends at 527 and has to be
        // scrolled up.
        if (selectedBarrel && rowTop + rowHeight > top + height) {
          // A `viewPosition` of 1 puts the row at the lower end of the list, which is the shortest
          // way back into sight.
          list.current?.scrollToItem({ item: selectedBarrel, viewPosition: 1 })
        }
      }),
    )

  return (
    <View ref={frame} onLayout={keepSelectedInSight} style={styles.frame}>
      <PagedList
        ref={list}
        pager={barrels}
        failedLabel={t('general.barrelSelectManuallyList.failedToLoadErrorLabel')}
        hint={t('general.barrelSelectManuallyList.notFoundLabel')}
        renderRow={barrel => (
          <View ref={barrel.id === selectedBarrel?.id ? selectedRow : undefined}>
            <ScanListItem
              barrel={barrel}
              isScanned={barrel.id === selectedBarrel?.id}
              isCollected={collected?.has(barrel)}
              withContentsStatus={displayMode === BarrelSelectManuallyDisplayMode.WITH_CONTENTS_STATUS}
              disabled={false}
              pressable
              onPress={() => onSelect(barrel)}
              style={[styles.row, { borderColor: colors.outlineVariant }]}
            />
          </View>
        )}
      />
    </View>
  )
}

const styles = StyleSheet.create({
  frame: { flex: 1 },
  // As high as the chosen row, so that none moves under the finger.
  row: { minHeight: 57, borderBottomWidth: 1 },
})
