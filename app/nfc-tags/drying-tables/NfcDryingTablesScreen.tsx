/*
 * Shows the drying tables by greenhouse in the shared frame for tag lists. The hook's `list` goes
 * to the frame, the rows and the register dialog alike. What the info sheet shows passes through
 * `asSeen` first, while `list` keeps working with the table as it was loaded.
 */
import { DryingTableInfo } from '@/app/components/drying-tables'
import { t } from '@/app/core/texts'
import { EquipmentTags } from '../lists/EquipmentTags'
import { NfcTagsListLayout } from '../lists/NfcTagsListLayout'
import { RegisterDryingTableDialog } from './RegisterDryingTableDialog'
import { useNfcDryingTables } from './useNfcDryingTables'

/** Where drying tables are registered and their tags looked after. */
export function NfcDryingTablesScreen() {
  // The frame counts as loading only while a load runs and the result at hand is not current, so
  // reloading a current result does not show.
  const { list, dryingTables, asSeen, viewBatch } = useNfcDryingTables()
  return (
    <NfcTagsListLayout
      list={list}
      isLoading={dryingTables.loading && !dryingTables.isCurrent}
      renderInfo={table => <DryingTableInfo dryingTable={asSeen(table)} onBatchPress={viewBatch} />}
      registerDialog={<RegisterDryingTableDialog controller={list.sheets.registering} />}
    >
      <EquipmentTags
        load={dryingTables}
        list={list}
        placeOf={({ greenhouseNumber }) =>
          t('general.nfcTags.dryingTables.greenhouseTitle', { number: greenhouseNumber })
        }
      />
    </NfcTagsListLayout>
  )
}
