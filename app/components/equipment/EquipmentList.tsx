import { type ReactElement, useEffect, useRef, useState } from 'react'
import { FlatList, type StyleProp, StyleSheet, type ViewStyle } from 'react-native'
import { styleTokens } from '@/app/core/theme'

/** Answers a tag that was read. Each new `nonce` shows it anew. */
export type RowFlash = { isAccepted: boolean; nonce: number }

type EquipmentListProps<Equipment> = {
  equipment: readonly Equipment[]
  flash?: RowFlash & { id: string }
  renderRow: (equipment: Equipment, flash: RowFlash | undefined) => ReactElement
  style?: StyleProp<ViewStyle>
}

/** Tumblers or drying tables. The one whose tag was read comes into sight by itself. */
export function EquipmentList<Equipment extends { id: string }>(props: EquipmentListProps<Equipment>) {
  const { equipment, renderRow, style } = props
  const list = useRef<FlatList<Equipment>>(null)
  // Whoever comes back to the list has read no tag meanwhile.
  const [shownBefore] = useState(props.flash?.nonce)
  const flash = props.flash?.nonce === shownBefore ? undefined : props.flash
  const flashedIndex = equipment.findIndex(({ id }) => id === flash?.id)

  // biome-ignore lint/correctness/useExhaustiveDependencies: the same row may be read again after people have scrolled
  useEffect(() => {
    if (flashedIndex >= 0) list.current?.scrollToIndex({ index: flashedIndex, viewPosition: 0.5 })
  }, [flashedIndex, flash?.nonce])

  return (
    <FlatList
      ref={list}
      data={equipment}
      keyExtractor={({ id }) => id}
      renderItem={({ item }) => renderRow(item, item.id === flash?.id ? flash : undefined)}
      // There are 99 at most, and a row can only be scrolled to when it was drawn.
      initialNumToRender={equipment.length}
      onScrollToIndexFailed={() => {}}
      showsVerticalScrollIndicator={false}
      tabIndex={0}
      style={style}
      contentContainerStyle={styles.content}
    />
  )
}

const styles = StyleSheet.create({ content: { gap: styleTokens.spacing.sm } })
