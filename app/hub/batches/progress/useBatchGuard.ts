import { useState } from 'react'
import { tellThatNothingWasSaved, useScreenGuard } from '@/app/frame/guard'
import type { ResultAsync } from '@/domain/kernel'
import { Batch, type BatchId } from '@/domain/processing'

/** Changes the batch as it is stored then: a synchronisation may have brought news of it since it was drawn. */
export type SubmitStep = (step: (batch: Batch) => ResultAsync<unknown>) => void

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
  const submit: SubmitStep = step => guard.handleSubmit(() => Batch.loadById<Batch>(batchId).andThen(step))
  /** The key of what the screen shows: it is another one after each change. */
  return { guard, submit, key: [writes] }
}
