/*
 * Draws the storages of one type as radio rows, with the free weight beside those that have a
 * limit. The given list holds all types; it is filtered here, then cut into lines, and each line
 * becomes one horizontal row of the list. Choice and flash belong to the caller, which passes them
 * in and gets the tapped id back through toggle.
 */
import { StyleSheet, View } from 'react-native'
import { t } from '@/app/core/texts'
import { styleTokens } from '@/app/core/theme'
import {
  JUTE_BAGS_STORAGE_TYPE_GRID_CELL,
  type JuteBagsStorage,
  type JuteBagsStorageId,
  type JuteBagsStorageType,
} from '@/domain/processing'
import { SelectableRow } from '../SelectableRow'
import { useJuteBagLabels } from '../useJuteBagLabels'
import type { OfferedStorage } from './useMoveChoice'

type StorageListProps = {
  type: JuteBagsStorageType
  storages: readonly OfferedStorage[]
  /**
   * Compared by identity with the listed storages, so it has to be the same object as in the list,
   * as the one from useMoveChoice is. An equal copy would leave its row unmarked.
   */
  selected?: JuteBagsStorage
  toggle: (id: JuteBagsStorageId) => void
  flashNonceOf: (id: JuteBagsStorageId) => number | undefined
}

/** The storages of one type. Grid cells stand side by side, as on the floor of the store. */
export function StorageList({ type, storages, selected, toggle, flashNonceOf }: StorageListProps) {
  const { storageLabel, tonsValue } = useJuteBagLabels()
  const offered = storages.filter(({ storage }) => storage.storageType === type)
  // Types other than grid cells get one storage per line, which gives a plain vertical list from
  // the same markup.
  const lines = type === JUTE_BAGS_STORAGE_TYPE_GRID_CELL ? cellLines(offered) : offered.map(storage => [storage])
  return (
    <View role="radiogroup" style={styles.list}>
      {lines.map(line => (
        <View key={line[0]?.storage.id} style={styles.line}>
          {line.map(({ storage, freeInGrams }) => (
            <SelectableRow
              key={storage.id}
              label={storageLabel(storage)}
              detail={
                freeInGrams === undefined
                  ? undefined
                  : t('general.juteBags.moveJuteBag.freeValue', { weight: tonsValue(freeInGrams) })
              }
              isSelected={storage === selected}
              flashNonce={flashNonceOf(storage.id)}
              onPress={() => toggle(storage.id)}
              containerStyle={styles.storage}
              style={type === JUTE_BAGS_STORAGE_TYPE_GRID_CELL && styles.cell}
            />
          ))}
        </View>
      ))}
    </View>
  )
}

/** One line for each letter: A1, A2, then B1. */
const cellLines = (cells: readonly OfferedStorage[]): OfferedStorage[][] => {
  const letterOf = ({ storage }: OfferedStorage) => storage.labelNumber.charAt(0)
  // Sorts a copy, since sort works in place and would reorder the caller's list.
  const sorted = [...cells].sort((a, b) => a.storage.labelNumber.localeCompare(b.storage.labelNumber))
  const letters = new Set(sorted.map(letterOf))
  // A set keeps the order of insertion, so the lines follow the sorted labels: B1, A2, A1 sort to
  // A1, A2, B1, the letters are A and B, and the lines are [A1, A2] and [B1].
  return [...letters].map(letter => sorted.filter(cell => letterOf(cell) === letter))
}

const styles = StyleSheet.create({
  list: { gap: styleTokens.spacing.xs },
  line: { flexDirection: 'row', gap: styleTokens.spacing.xs },
  storage: { flex: 1 },
  cell: { justifyContent: 'center' },
})
