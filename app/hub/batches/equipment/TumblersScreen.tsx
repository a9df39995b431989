/*
 * Loads the tumblers and hands them to the shared equipment screen with their texts and the
 * functions that draw the list and the info. Two lookups hang on that load: which tumblers are
 * used, and the labels of the batches in them. Both feed the list alone, not the info.
 */
import { useBatchLabelsById } from '@/app/components/batches'
import { TUMBLERS_ORDER, TumblerInfo, TumblersList, TumblersListMode, useUsedTumblers } from '@/app/components/tumblers'
import { t } from '@/app/core/texts'
import { useSdkQuery } from '@/app/frame/queries'
import { Tumbler } from '@/domain/processing'
import { EquipmentScreen } from './EquipmentScreen'

/** The tumblers of the hub, and the batch in each. */
export function TumblersScreen() {
  const load = useSdkQuery(Tumbler, { query: { $orderBy: TUMBLERS_ORDER } })
  const usedTumblerIds = useUsedTumblers({ tumblers: load.result })
  // A tumbler without a batch gives an empty array, which flatMap drops: three tumblers with one
  // empty give two ids.
  const batchLabels = useBatchLabelsById({ batchIds: load.result.flatMap(({ batchId }) => batchId ?? []) })
  return (
    <EquipmentScreen
      load={load}
      title={t('hub.tumblers.headerTitle')}
      hint={t('hub.tumblers.noTumblersHint')}
      failedLabel={t('hub.tumblers.failedToLoadLabel')}
      infoTitle={t('hub.tumblers.infoTitle')}
      renderInfo={(tumbler, onBatchPress) => <TumblerInfo tumbler={tumbler} onBatchPress={onBatchPress} />}
      renderList={(tumblers, onSelect) => (
        <TumblersList
          mode={TumblersListMode.Browse}
          tumblers={tumblers}
          usedTumblerIds={usedTumblerIds}
          batchLabels={batchLabels}
          onSelect={onSelect}
        />
      )}
    />
  )
}
