/*
 * Loads the drying tables and keeps two views of them: the stored ones, which the list works with,
 * and a second set with departed batches left out, meant only for display. `useTagList` supplies
 * the filter and the load options, the query gives the stored tables, and a loader derives the
 * second set from each new stored result.
 */
import { useViewBatchDetails } from '@/app/components/batches'
import { DRYING_TABLES_ORDER, useSdkDryingTables } from '@/app/components/drying-tables'
import { useLoader, useSdkQuery } from '@/app/frame/queries'
import { RFID_TAG_TYPE_DRYING_TABLE } from '@/domain/kernel'
import { DryingTable, DryingTableId, dryingTableLabelNumber, withoutDeparted } from '@/domain/processing'
import { useTagList } from '../lists/useTagList'
import type { DryingTableRegistration } from './RegisterDryingTableDialog'

const registerDryingTable = ({ labelNumber, greenhouseNumber }: DryingTableRegistration) =>
  dryingTableLabelNumber(labelNumber).asyncAndThen(number =>
    DryingTable.register(DryingTableId.generate(), {
      labelNumber: number,
      greenhouseNumber,
      isAvailable: true,
      isRfidTagReady: false,
    }),
  )

/** The drying tables of the facility and their tags. */
export const useNfcDryingTables = () => {
  const list = useTagList<DryingTable, DryingTableRegistration>({
    tagType: RFID_TAG_TYPE_DRYING_TABLE,
    findByLabelNumber: useSdkDryingTables().findDryingTableByLabelNumber,
    register: registerDryingTable,
  })
  // The order matters beyond looks: `EquipmentTags` joins only neighbouring rows under one
  // heading, so the tables of a greenhouse must come one after another.
  const dryingTables = useSdkQuery(DryingTable, {
    ...list.loaderOptions,
    query: { ...list.filter, $orderBy: DRYING_TABLES_ORDER },
  })
  const stored = dryingTables.result
  // Starts out empty. Until the read has ended, `asSeen` finds no match and falls back to the
  // stored table.
  const { result: seen } = useLoader<DryingTable[]>(
    {},
    { name: 'useNfcDryingTables', initial: [], key: [stored], read: () => withoutDeparted(stored) },
  )
  return {
    list,
    dryingTables,
    /** The table with the batches that lie on it: only to look at, since nothing is recorded of it. */
    asSeen: (table: DryingTable) => seen.find(({ id }) => id === table.id) ?? table,
    viewBatch: useViewBatchDetails(list.sheets.info.resolve),
  }
}
