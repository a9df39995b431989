import { useState } from 'react'
import { tellThatNothingWasSaved, useScreenGuard } from '@/app/frame/guard'
import type { ResultAsync } from '@/domain/kernel'
import { Batch, type BatchId } from '@/domain/processing'

export type BatchGuard = ReturnType<typeof useBatchGuard>

/** The guard of a screen on which one batch is changed. */
export const useBatchGuard = (batchId: BatchId) => {
  const [writes, setWrites] = useState(0)
  const reload = () => setWrites(count => count + 1)
  const guard = useScreenGuard({
    isOnline: true,
    onSubmitted: reload,
    onSubmitFailed(error) {
      tellThatNothingWasSaved(error)
      // Of a change with several steps the first ones may be recorded.
      reload()
    },
  })
  return {
    ...guard,
    /** Changes the batch as it is stored then: a synchronisation may have brought news of it since it was drawn. */
    submit: (step: (batch: Batch) => ResultAsync<unknown>) =>
      guard.handleSubmit(() => Batch.loadById<Batch>(batchId).andThen(step)),
    /** Another one after each change: what the screen shows is read again. */
    key: [writes],
  }
}
