/*
 * Loads the drying tables and hands them to the shared equipment screen, together with the texts
 * and the two functions that draw the list and the info. The labels of the batches are looked up
 * by the ids found on the loaded tables, so they depend on that load.
 */
import { useBatchLabelsById } from '@/app/components/batches'
import {
  DRYING_TABLES_ORDER,
  DryingTableInfo,
  DryingTablesList,
  DryingTablesListMode,
} from '@/app/components/drying-tables'
import { t } from '@/app/core/texts'
import { useSdkQuery } from '@/app/frame/queries'
import { DryingTable, withoutDeparted } from '@/domain/processing'
import { EquipmentScreen } from './EquipmentScreen'

/** The drying tables of the hub, and the batches on each. */
export function DryingTablesScreen() {
  // The list and the label lookup both work with what the postprocess leaves of the tables.
  const load = useSdkQuery(DryingTable, { query: { $orderBy: DRYING_TABLES_ORDER }, postprocess: withoutDeparted })
  // A table can hold several batches: two busy sections on one table and one on another give three
  // ids. A batch that lies on two tables gives its id twice.
  const batchLabels = useBatchLabelsById({
    batchIds: load.result.flatMap(({ busySections }) => busySections.map(({ batchId }) => batchId)),
  })
  return (
    <EquipmentScreen
      load={load}
      title={t('hub.dryingTables.headerTitle')}
      hint={t('hub.dryingTables.noTablesHint')}
      failedLabel={t('hub.dryingTables.failedToLoadLabel')}
      infoTitle={t('hub.dryingTables.infoTitle')}
      renderInfo={(table, onBatchPress) => <DryingTableInfo dryingTable={table} onBatchPress={onBatchPress} />}
      renderList={(tables, onSelect) => (
        <DryingTablesList
          mode={DryingTablesListMode.Browse}
          dryingTables={tables}
          batchLabels={batchLabels}
          onSelect={onSelect}
        />
      )}
    />
  )
}
