import { type BatchJuteBag, juteBagStats, useJuteBagsViewer } from '@/app/components/jute-bags'
import type { ResultAsync } from '@/domain/kernel'
import type { Batch } from '@/domain/processing'

type BaggingOptions = {
  /** Nothing while it is loading. */
  batch?: Batch
  /** The screen is looked at, and the batch is being bagged. */
  isActive: boolean
  /** Loads the bags again when one of these is another value than before. */
  key: readonly unknown[]
  /** Both are the guard's of the screen. */
  handleSubmit: (command: () => ResultAsync<unknown>) => void
  syncNow: () => Promise<boolean>
}

export type BaggingFlow = ReturnType<typeof useBaggingFlow>

/** How the dry cocoa of a batch gets into jute bags. `BaggingDialogs` draws its sheets. */
export const useBaggingFlow = ({ batch, handleSubmit }: BaggingOptions) => {
  const juteBags: readonly BatchJuteBag[] = []
  const { onViewAllJuteBags, controllers } = useJuteBagsViewer({ batchId: batch?.id, juteBags, handleSubmit })

  return {
    stats: juteBagStats(juteBags),
    juteBags,
    /** What was sorted out, as far as it is recorded. */
    preTotals: batch?.baggedPreTotals,
    /** The server is asked for a number, and the screen waits. */
    isAllocatingLabel: false,
    canFinishBagging: false,
    onAddJuteBag: async (): Promise<void> => {},
    onFindJuteBag: async (): Promise<void> => {},
    onViewAllJuteBags,
    onRecordRejectedWeights: async (): Promise<void> => {},
    onFinishBagging: async (): Promise<void> => {},
    controllers,
  }
}
