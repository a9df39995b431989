import { type TableSection, tableSection } from '@/app/components/batches'
import { useSdkDryingTables } from '@/app/components/drying-tables'
import { useLoader } from '@/app/frame/queries'
import { BATCH_LOCATION_TYPE_DRYING_TABLE, type Batch, type DryingTable, type DryingTableId } from '@/domain/processing'

/** On which it dries, or dried last. */
const dryingTableIdsOf = ({ location, locationHistory }: Batch): readonly DryingTableId[] => {
  const dried = [...locationHistory.map(stay => stay.location), location].findLast(
    ({ type }) => type === BATCH_LOCATION_TYPE_DRYING_TABLE,
  )
  return dried?.type === BATCH_LOCATION_TYPE_DRYING_TABLE ? dried.id : []
}

/** Tells on which tables a batch lies or lay. All tables are read at once, and not those of each batch. */
export const useBatchesDryingTables = ({ runWhen }: { runWhen: boolean }) => {
  const { getDryingTables } = useSdkDryingTables()
  const { result } = useLoader<readonly DryingTable[]>(
    { runWhen },
    { name: 'useBatchesDryingTables', initial: [], key: [], read: () => getDryingTables() },
  )
  const tables = new Map(runWhen ? result.map(table => [table.id, table]) : [])
  return (batch: Batch): TableSection[] =>
    dryingTableIdsOf(batch).flatMap(id => {
      const table = tables.get(id)
      return table ? tableSection(table, batch.id) : []
    })
}
