/*
 * Puts the tumblers and their list state from useNfcTumblers into the shared layout, adding what
 * is particular to tumblers: the info, the register dialog and the volume as the row's detail.
 */
import { TumblerInfo } from '@/app/components/tumblers'
import { t } from '@/app/core/texts'
import { EquipmentTags } from '../lists/EquipmentTags'
import { NfcTagsListLayout } from '../lists/NfcTagsListLayout'
import { RegisterTumblerDialog } from './RegisterTumblerDialog'
import { useNfcTumblers } from './useNfcTumblers'

/** Where tumblers are registered and their tags looked after. */
export function NfcTumblersScreen() {
  // The layout counts as loading just while there is no current result, so loading again over a
  // current one leaves the list standing.
  const { list, tumblers, viewBatch } = useNfcTumblers()
  return (
    <NfcTagsListLayout
      list={list}
      isLoading={tumblers.loading && !tumblers.isCurrent}
      renderInfo={tumbler => <TumblerInfo tumbler={tumbler} onBatchPress={viewBatch} />}
      registerDialog={<RegisterTumblerDialog controller={list.sheets.registering} />}
    >
      <EquipmentTags
        load={tumblers}
        list={list}
        detailOf={({ volumeInLitres }) => t('general.tumblerInfo.volumeValue', { volume: volumeInLitres })}
      />
    </NfcTagsListLayout>
  )
}
