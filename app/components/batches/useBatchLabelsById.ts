import { useLoader } from '@/app/frame/queries'
import { ResultAsync } from '@/domain/kernel'
import { Batch, type BatchId } from '@/domain/processing'
import { batchLabelNumberLabel } from './batchLabelNumberLabel'

export type BatchLabels = ReadonlyMap<BatchId, string>

const NONE: BatchLabels = new Map()

const findLabels = async (batchIds: readonly BatchId[]): Promise<BatchLabels> => {
  const batches = await Promise.all(batchIds.map(id => Batch.loadById<Batch>(id)))
  const found = batches.flatMap(batch => (batch.isOk() ? batch.value : []))
  return new Map(found.map(({ id, labelNumber }) => [id, batchLabelNumberLabel(labelNumber)]))
}

type BatchLabelsOptions = {
  batchIds: readonly BatchId[]
  /** Loads again when one of these is another value than before. */
  key?: readonly unknown[]
}

/** The labels of batches, as people read them. A batch that this handset doesn't know has none. */
export const useBatchLabelsById = ({ batchIds, key = [] }: BatchLabelsOptions): BatchLabels =>
  useLoader(
    {},
    {
      name: 'useBatchLabelsById',
      initial: NONE,
      key: [batchIds.join(), ...key],
      read: () => ResultAsync.fromSafePromise(findLabels(batchIds)),
    },
  ).result
