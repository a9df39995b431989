/*
 * Lists tagged equipment in sections, one for each run of neighbours that stand in the same place.
 * Once loaded, the entities are narrowed by the search text and cut into sections, and a pressed
 * row goes back through `list.look`. Searching and grouping work on what is already loaded. The
 * order of the load is kept throughout, so whoever supplies it decides the order of rows and
 * headings.
 */
import { SectionList, StyleSheet, View } from 'react-native'
import { Text } from 'react-native-paper'
import { styleTokens, useAppTheme } from '@/app/core/theme'
import type { Load } from '@/app/frame/queries'
import { Hint, Loaded } from '@/app/frame/screen'
import type { TaggedEntity } from '../taggedEntities'
import { NfcTagListItem } from './NfcTagListItem'
import type { TagList } from './useTagList'

type EquipmentTagsProps<E extends TaggedEntity> = {
  load: Load<E[]>
  /**
   * Narrowed to the parts used here, so the component does not depend on the filter, the sheets or
   * the exact registration type.
   */
  list: Pick<TagList<E, { labelNumber: number }>, 'copy' | 'search' | 'look'>
  detailOf?: (entity: E) => string
  /** Names the place where it stands. */
  placeOf?: (entity: E) => string
}

/** The tags of what stands at the hub. There are few enough to be loaded whole. */
export function EquipmentTags<E extends TaggedEntity>({ load, list, detailOf, placeOf }: EquipmentTagsProps<E>) {
  const { colors } = useAppTheme()
  // Sought anywhere in the label number, so '3' finds '13'. A blank search lets every entity
  // through.
  const wanted = list.search.trim()
  return (
    <Loaded load={load} failedLabel={list.copy.failedToLoadLabel}>
      {entities => (
        <SectionList
          sections={inPlaces(
            entities.filter(({ labelNumber }) => labelNumber.includes(wanted)),
            placeOf,
          )}
          keyExtractor={({ id }) => id}
          renderItem={({ item }) => (
            <NfcTagListItem
              labelNumber={item.labelNumber}
              detail={detailOf?.(item)}
              status={item.rfidTagStatus}
              onPress={() => list.look(item)}
            />
          )}
          renderSectionHeader={({ section: { place } }) =>
            place ? (
              <Text variant="titleMedium" role="heading" style={[styles.place, { backgroundColor: colors.background }]}>
                {place}
              </Text>
            ) : null
          }
          ItemSeparatorComponent={() => <View style={[styles.line, { backgroundColor: colors.outlineVariant }]} />}
          ListEmptyComponent={<Hint text={list.copy.notFoundLabel} />}
          stickySectionHeadersEnabled
          keyboardShouldPersistTaps="handled"
          tabIndex={0}
          contentContainerStyle={styles.content}
        />
      )}
    </Loaded>
  )
}

/** The neighbours in a list that stand in the same place. */
const inPlaces = <E,>(entities: readonly E[], placeOf: (entity: E) => string = () => '') => {
  // Without `placeOf` all entities share the same place and end up in a single section.
  const sections: { key: string; place: string; data: E[] }[] = []
  for (const entity of entities) {
    const place = placeOf(entity)
    // Only the last section is compared, so the entities must come sorted by place. Greenhouses 1,
    // 1, 3 give two sections; 1, 3, 1 would give three, two of them with the same heading.
    const last = sections.at(-1)
    // A new section's key is the number of sections before it, so 0, 1, 2, and not its place. It
    // stays unique even if a place comes up twice.
    if (last?.place === place) last.data.push(entity)
    else sections.push({ key: String(sections.length), place, data: [entity] })
  }
  // No entities give no sections, and then the list shows its hint that nothing was found.
  return sections
}

const styles = StyleSheet.create({
  content: { flexGrow: 1 },
  place: { paddingVertical: styleTokens.spacing.sm, paddingHorizontal: styleTokens.spacing.md, fontWeight: '700' },
  line: { height: StyleSheet.hairlineWidth },
})
