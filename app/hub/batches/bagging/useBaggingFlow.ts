import {
  type BatchJuteBag,
  juteBagStats,
  useAllJuteBagsDialogController,
  useFindJuteBagDialogController,
  useJuteBagListItems,
} from '@/app/components/jute-bags'
import type { HandleSubmit } from '@/app/components/jute-bags/viewer/useMoveJuteBag'
import { t } from '@/app/core/texts'
import { useCustomToast } from '@/app/kit/toasts'
import { combineAsync, ensureThat, FARM_HARVEST_GRADE_DOMESTIC, ok, RuntimeError } from '@/domain/kernel'
import { BATCH_LOCATION_TYPE_BAGGING, Batch } from '@/domain/processing'
import { useBatchJuteBags, useBatchJuteBagsLoader, useReadNews } from '../data'
import { useFinishBaggingDialogController } from './FinishBaggingDialog'
import { useNewDomesticJuteBagDialogController } from './NewDomesticJuteBagDialog'
import { useRecordRejectedWeightsDialogController } from './RecordRejectedWeightsDialog'
import { keepNewer } from './rejectedWeights'
import { useScanJuteBagDialogController } from './ScanJuteBagDialog'
import { useBagNumbers } from './useBagNumbers'
import { type ChosenBag, useJuteBagSheet } from './useJuteBagSheet'

type BaggingOptions = {
  /** Nothing while it is loading. */
  batch?: Batch
  /** The screen is looked at, and the batch is being bagged. */
  isActive: boolean
  /** Loads the bags again when one of these is another value than before. */
  key: readonly unknown[]
  /** Both are the guard's of the screen. */
  handleSubmit: HandleSubmit
  syncNow: () => Promise<boolean>
}

export type BaggingFlow = ReturnType<typeof useBaggingFlow>

/** Discarded bags hold nothing back, but they are no reason to finish either. */
const areAllClosed = (juteBags: readonly BatchJuteBag[]): boolean => {
  const kept = juteBags.filter(item => !item.isDiscarded)
  return kept.length > 0 && kept.every(item => item.isClosed)
}

/** How the dry cocoa of a batch gets into jute bags. `BaggingDialogs` draws its sheets. */
export const useBaggingFlow = ({ batch, isActive, key, handleSubmit, syncNow }: BaggingOptions) => {
  const copy = useBaggingFlowCopy()
  const { showInfoToast } = useCustomToast()
  const { juteBags } = useBatchJuteBags({ batchId: batch?.id ?? '', runWhen: isActive && batch !== undefined, key })
  const readJuteBags = useBatchJuteBagsLoader()
  const readNews = useReadNews(syncNow)
  const toListItems = useJuteBagListItems()
  const { isAllocatingLabel, allocateManualLabelNumber } = useBagNumbers()
  const { openJuteBag, controllers } = useJuteBagSheet({ batch, handleSubmit })
  const scan = useScanJuteBagDialogController()
  const allJuteBags = useAllJuteBagsDialogController()
  const find = useFindJuteBagDialogController()
  const domestic = useNewDomesticJuteBagDialogController()
  const finish = useFinishBaggingDialogController()
  const rejected = useRecordRejectedWeightsDialogController()

  /** With the news of others. Nothing when it could not be had, or when somebody has finished the bagging. */
  const readAgain = async (): Promise<{ current: Batch; currentJuteBags: readonly BatchJuteBag[] } | undefined> => {
    if (!batch) return undefined
    const news = await readNews(() =>
      combineAsync(
        Batch.loadById<Batch>(batch.id),
        readJuteBags(batch.id).orElse(() => ok(juteBags)),
      ),
    )
    if (news?.[0].location.type !== BATCH_LOCATION_TYPE_BAGGING) return undefined
    const [current, currentJuteBags] = news
    return { current, currentJuteBags }
  }

  const chooseDomesticBag = async (current: Batch): Promise<ChosenBag | undefined> => {
    const answer = await domestic.open({})
    if (!answer) return undefined
    const { juteBag } = answer
    if (juteBag) return { juteBag, labelNumber: juteBag.labelNumber }
    const labelNumber = await allocateManualLabelNumber(current)
    if (labelNumber) return { labelNumber }
    showInfoToast(copy.failedToAllocateLabel)
    return undefined
  }

  const onAddJuteBag = async (): Promise<void> => {
    const { current } = (await readAgain()) ?? {}
    if (!current) return
    const { id: batchId, grade } = current
    const isDomestic = grade === FARM_HARVEST_GRADE_DOMESTIC
    const chosen = await (isDomestic ? chooseDomesticBag(current) : scan.open({ batchId, grade }))
    if (chosen) await openJuteBag(current, chosen)
  }

  const onFindJuteBag = async (): Promise<void> => {
    const { current, currentJuteBags = [] } = (await readAgain()) ?? {}
    if (!current) return
    const juteBag = await find.open({
      isManual: current.grade === FARM_HARVEST_GRADE_DOMESTIC,
      juteBagIds: currentJuteBags.map(item => item.juteBag.id),
    })
    if (juteBag) await openJuteBag(current, { juteBag, labelNumber: juteBag.labelNumber })
  }

  const onViewAllJuteBags = async (): Promise<void> => {
    const { current, currentJuteBags = [] } = (await readAgain()) ?? {}
    if (!current) return
    const juteBagId = await allJuteBags.open({ juteBags: toListItems(currentJuteBags) })
    const juteBag = currentJuteBags.find(item => item.juteBag.id === juteBagId)?.juteBag
    if (juteBag) await openJuteBag(current, { juteBag, labelNumber: juteBag.labelNumber })
  }

  const onRecordRejectedWeights = async (): Promise<void> => {
    if (!batch) return
    const changed = await rejected.open({ preTotals: batch.baggedPreTotals })
    if (changed) handleSubmit(() => Batch.loadById<Batch>(batch.id).andThen(b => b.prerecordBaggedTotals(changed)))
  }

  const onFinishBagging = async (): Promise<void> => {
    const { current, currentJuteBags = [] } = (await readAgain()) ?? {}
    // Somebody else may have opened another bag: the button is off by now.
    if (!current || !areAllClosed(currentJuteBags)) return
    const preTotals = current.baggedPreTotals
    const dryWeight = await current.getController().getTotalJuteBagHarvestDryWeightInGrams()
    const weights = await finish.open({
      batch: current,
      preTotals,
      dryWeightInGrams: dryWeight.unwrapOr(undefined),
      juteBagsCount: currentJuteBags.length,
    })
    if (!weights) return
    // What colleagues bag while the sheet is open belongs into the total, which nobody can correct later.
    handleSubmit(() =>
      readJuteBags(current.id)
        .andThen(stored => ensureThat(areAllClosed(stored), RuntimeError, ['Some jute bags are not sealed']))
        .andThen(() => Batch.loadById<Batch>(current.id))
        .andThen(b => b.getController().finishBagging(keepNewer(weights, preTotals, b.baggedPreTotals))),
    )
  }

  return {
    stats: juteBagStats(juteBags),
    juteBags,
    /** What was sorted out, as far as it is recorded. */
    preTotals: batch?.baggedPreTotals,
    /** The server is asked for a number, and the screen waits. */
    isAllocatingLabel,
    canFinishBagging: areAllClosed(juteBags),
    onAddJuteBag,
    onFindJuteBag,
    onViewAllJuteBags,
    onRecordRejectedWeights,
    onFinishBagging,
    controllers: { ...controllers, scan, allJuteBags, find, domestic, finish, rejected },
  }
}

const useBaggingFlowCopy = () => ({
  failedToAllocateLabel: t('hub.batchProgress.failedToAllocateLabel'),
})
