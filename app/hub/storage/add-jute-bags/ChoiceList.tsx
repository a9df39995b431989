/*
 * Shows rows of one fixed height and scrolls to the one that flashes. The height is worked out
 * from the font scale and used for drawing, for getItemLayout and for the scroll offset, so the
 * three must stay in step.
 */
import { type ReactElement, useEffect, useRef } from 'react'
import { FlatList, StyleSheet, useWindowDimensions, View } from 'react-native'
import type { useRowFlash } from '@/app/components/jute-bags'
import { styleTokens, TOUCH_TARGET } from '@/app/core/theme'
import { Hint } from '@/app/frame/screen'
import type { EntityId } from '@/domain/kernel'

type RowFlash = ReturnType<typeof useRowFlash>[0]

type ChoiceListProps<Item> = {
  items: readonly Item[]
  idOf: (item: Item) => EntityId
  renderRow: (item: Item, flash: RowFlash) => ReactElement
  hint: string
  flash: RowFlash
}

const MAX_HEIGHT = 280

/** A long list in a sheet. It turns to the row that flashes. */
export function ChoiceList<Item>({ items, idOf, renderRow, hint, flash }: ChoiceListProps<Item>) {
  const list = useRef<FlatList<Item>>(null)
  const { fontScale } = useWindowDimensions()
  // Known before a row is drawn, so that the list can turn to one that is far away.
  const rowHeight = Math.ceil(TOUCH_TARGET * Math.max(1, fontScale)) + styleTokens.spacing.xs

  // Also -1 if the flashing id is not among the items, and then the list stays where it is.
  const flashedIndex = flash ? items.findIndex(item => idOf(item) === flash.id) : -1
  useEffect(() => {
    if (flashedIndex < 0) return
    // Puts the row in the middle of the list. With rows 52 high, row 10 gives 520 - 114 = 406, and
    // row 2 gives 104 - 114, which is raised to 0.
    const offset = Math.max(0, flashedIndex * rowHeight - (MAX_HEIGHT - rowHeight) / 2)
    list.current?.scrollToOffset({ offset, animated: false })
  }, [flashedIndex, rowHeight])

  return (
    <FlatList
      ref={list}
      data={items}
      keyExtractor={idOf}
      getItemLayout={(_, index) => ({ length: rowHeight, offset: rowHeight * index, index })}
      renderItem={({ item }) => (
        <View style={[styles.row, { height: rowHeight }]}>
          {renderRow(item, flash?.id === idOf(item) ? flash : undefined)}
        </View>
      )}
      ListEmptyComponent={<Hint text={hint} />}
      windowSize={5}
      style={styles.list}
    />
  )
}

/**
 * The row's padding is part of its fixed height. It is the same spacing that rowHeight adds, so
 * the content keeps the full touch target.
 */
const styles = StyleSheet.create({
  list: { flexGrow: 0, flexShrink: 1, maxHeight: MAX_HEIGHT },
  row: { paddingBottom: styleTokens.spacing.xs },
})
