import { useState } from 'react'
import {
  type DryingTableFlash,
  type DryingTableSelection,
  isDryingTableSelectable,
  useSdkDryingTables,
} from '@/app/components/drying-tables'
import { useLoader } from '@/app/frame/queries'
import { useDryingTableScan } from '@/app/scanning'
import { ensure, ensureThat, InvalidArgument } from '@/domain/kernel'
import type { DryingTable, DryingTableChoice, DryingTableId, DryingTableSectionSizeType } from '@/domain/processing'

/** The facility's drying tables, and those that a batch goes to: by their tags or by a tap. */
export const useTableChoice = ({ isReading }: { isReading: boolean }) => {
  const { getDryingTables } = useSdkDryingTables()
  const load = useLoader<readonly DryingTable[]>(
    {},
    { name: 'useTableChoice', initial: [], key: [], read: getDryingTables },
  )
  const [selection, setSelection] = useState<DryingTableSelection>(new Map())
  const [flash, setFlash] = useState<DryingTableFlash>()

  /** As people see it: the stored table may still hold a section of a batch that has left. */
  const findListed = (tableId: DryingTableId) => load.result.find(({ id }) => id === tableId)
  const setSection = ({ id }: DryingTable, sizeType: DryingTableSectionSizeType) =>
    setSelection(current => new Map(current).set(id, sizeType))
  /** Whoever wants less of the table says so afterwards. */
  const selectAllThatIsFree = (table: DryingTable) => {
    const [largest] = table.getAvailableSizeTypes()
    if (largest) setSection(table, largest)
  }
  const flashRow = (dryingTableId: DryingTableId, isAccepted: boolean) =>
    setFlash(last => ({ dryingTableId, isAccepted, nonce: (last?.nonce ?? 0) + 1 }))

  useDryingTableScan({
    // A tag that is held to the handset before the tables are there is read as soon as they are.
    startStopTrigger: isReading && load.hasAnswer,
    accept: ({ id }) =>
      ensureThat(findListed(id), () => new InvalidArgument('Table belongs to another facility')).andThen(table =>
        ensure(table, isDryingTableSelectable, 'Table has no room left'),
      ),
    onScanned({ id }) {
      const table = findListed(id)
      if (table) selectAllThatIsFree(table)
      flashRow(id, true)
    },
    onRejected: ({ id }) => flashRow(id, false),
  })

  return {
    load,
    selection,
    flash,
    setSection,
    toggle(table: DryingTable) {
      if (!selection.has(table.id)) return selectAllThatIsFree(table)
      setSelection(current => new Map([...current].filter(([id]) => id !== table.id)))
    },
    /** In the order of the list. */
    choices: load.result.flatMap<DryingTableChoice>(dryingTable => {
      const sectionSizeType = selection.get(dryingTable.id)
      return sectionSizeType ? [{ dryingTable, sectionSizeType }] : []
    }),
  }
}
