/*
 * Offers the tumblers of the facility for a batch and settles on one, either by a scanned tag or
 * by a press on a row. Both ways end in choose, which clears the error and keeps the selection. A
 * scan has to pass ensureCanBeFilled first, while a press is checked only for use today, so
 * canGoOn runs the whole check on the selection again at each render.
 */
import { useState } from 'react'
import { useBatchLabelsById } from '@/app/components/batches'
import { type TumblerFlash, useSdkTumblers, useUsedTumblers } from '@/app/components/tumblers'
import { t } from '@/app/core/texts'
import { useLoader } from '@/app/frame/queries'
import { useTumblerScan } from '@/app/scanning'
import { ensureThat, InvalidArgument, type Result } from '@/domain/kernel'
import type { Tumbler } from '@/domain/processing'

export type TumblerChoice = ReturnType<typeof useTumblerChoice>

/** The tumbler that the batch goes into. Its tag is read while `isChoosing` is true. */
export const useTumblerChoice = (isChoosing: boolean) => {
  const { getTumblers } = useSdkTumblers()
  const load = useLoader<Tumbler[]>(
    { isOnline: true },
    { name: 'useTumblerChoice', initial: [], key: [], read: () => getTumblers() },
  )
  const usedTumblerIds = useUsedTumblers({ tumblers: load.result })
  // A tumbler without a batch gives an empty list, which flatMap drops: of two tumblers, one
  // holding b1 and one holding nothing, just b1 is looked up.
  const batchLabels = useBatchLabelsById({ batchIds: load.result.flatMap(({ batchId }) => batchId ?? []) })
  const [selected, setSelected] = useState<Tumbler>()
  const [error, setError] = useState<string>()
  const [flash, setFlash] = useState<TumblerFlash>()

  const choose = (tumbler: Tumbler) => {
    setError(undefined)
    setSelected(tumbler)
  }
  const tellUsedToday = () => setError(t('hub.batchFlow.newBatchScreen.usedTodayError'))
  // The nonce rises by one each time (1, then 2), so a second scan of the same tumbler with the
  // same outcome is still a new flash.
  const flashRow = ({ id }: Tumbler, isAccepted: boolean) =>
    setFlash(last => ({ tumblerId: id, isAccepted, nonce: (last?.nonce ?? 0) + 1 }))

  // The checks run in this order and stop at the first that fails.
  const ensureCanBeFilled = (tumbler: Tumbler): Result<unknown> =>
    ensureThat(
      load.result.some(({ id }) => id === tumbler.id),
      InvalidArgument,
      ['Tumbler belongs to another facility'],
    )
      .andThen(() => tumbler.ensureIsReadyForBatch())
      .andThen(() => ensureThat(!usedTumblerIds.has(tumbler.id), InvalidArgument, ['Tumbler was already used today']))

  // Scanning waits for an answer, because against the empty initial list each tag would be refused
  // as one of another facility.
  const { stop } = useTumblerScan({
    startStopTrigger: isChoosing && load.hasAnswer,
    accept: ensureCanBeFilled,
    onScanned(tumbler) {
      choose(tumbler)
      flashRow(tumbler, true)
    },
    onRejected(tumbler) {
      if (usedTumblerIds.has(tumbler.id)) tellUsedToday()
      flashRow(tumbler, false)
    },
  })

  return {
    load,
    usedTumblerIds,
    batchLabels,
    selected,
    /** Somebody else may have filled it since it was selected. */
    canGoOn: load.result.some(tumbler => tumbler.id === selected?.id && ensureCanBeFilled(tumbler).isOk()),
    error,
    flash,
    select: (tumbler: Tumbler) => (usedTumblerIds.has(tumbler.id) ? tellUsedToday() : choose(tumbler)),
    finish: stop,
  }
}
