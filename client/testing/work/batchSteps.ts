/*
 * Turns harvests that are ready into batches and moves these from the tumbler over the drying
 * tables to bagging. The location type of a batch decides which step can take it next, and the
 * last step here leaves it where the bagging steps look for it. The detours measure, comment,
 * downgrade or shrink a section in between, on batches at any place.
 */
import {
  Barrel,
  Batch,
  BatchCommentId,
  BatchMetricId,
  type BatchMetricItem,
  createBatchOfScanned,
  DryingTable,
  FarmHarvest,
  okAsync,
  type ResultAsync,
  Tumbler,
} from '@/domain'
import { all, newId, type Step, withOne } from './steps'

const batchesAt = async (place: string) => (await all(Batch)).filter(({ location }) => location.type === place)

/**
 * Before a batch leaves the drying tables, those of these types that it lacks are recorded one
 * after another. A refusal stops the chain, so the move to bagging isn't tried then.
 */
const measurements: BatchMetricItem[] = [
  { type: 'color', value: 'dark-brown' },
  { type: 'smell', value: 'acid' },
  { type: 'moisture', value: 7.5 },
]

export const batchSteps: Step[] = [
  async work => {
    const tumblers = (await all(Tumbler)).filter(({ status }) => status === 'available')
    const barrels = await all(Barrel)
    // A harvest without barrels can't be scanned, which is why `ready` asks for one at least.
    const barrelsOf = ({ id }: FarmHarvest) => barrels.filter(({ farmHarvestId }) => farmHarvestId === id)
    const ready = (await all(FarmHarvest)).filter(
      harvest => harvest.status === 'ready-for-batch' && barrelsOf(harvest).length > 0,
    )
    const [first, ...others] = work.chances.some(ready)
    if (!first || tumblers.length === 0) return undefined
    // The first harvest sets the grade, and chosen ones of another grade wait for a later turn.
    // From grades A, B, A the first and the third are taken.
    const taken = [first, ...others.filter(({ grade }) => grade === first.grade)]
    const scanned = taken.map(harvest => ({ barrels: barrelsOf(harvest) }))
    return createBatchOfScanned(newId(), work.chances.pick(tumblers).id, scanned)
  },
  async work => {
    // The same section size is asked for below, so tables without room for a quarter don't become
    // choices.
    const tables = (await all(DryingTable)).filter(table => table.canFit('1/4'))
    if (tables.length === 0) return undefined
    const choices = work.chances.some(tables).map(dryingTable => ({ dryingTable, sectionSizeType: '1/4' as const }))
    return withOne(work, await batchesAt('tumbler'), batch => batch.getController().moveToDrying(choices))
  },
  async work =>
    withOne(work, await batchesAt('drying-table'), batch =>
      measurements
        .filter(({ type }) => !batch.getCurrentBatchMetrics()[type])
        .reduce<ResultAsync<unknown>>((before, metric) => before.andThen(() => measure(batch, metric)), okAsync())
        .andThen(() => batch.getController().moveToBagging()),
    ),
]

export const batchDetours: Step[] = [
  async work => withOne(work, await all(Batch), batch => measure(batch, work.chances.pick(measurements))),
  async work => withOne(work, await all(Batch), batch => batch.postComment(BatchCommentId.generate(), 'Turned')),
  async work => withOne(work, await all(Batch), batch => batch.downgrade()),
  async work => withOne(work, await all(Tumbler), tumbler => tumbler.updateNotes({ notes: 'Squeaks' })),
  async work => withOne(work, await all(DryingTable), table => table.updateNotes({ notes: 'In the sun' })),
  async work =>
    withOne(work, await all(DryingTable), table => {
      // A table without a busy section has nothing to shrink; the step then succeeds and changes
      // nothing.
      const batchId = table.busySections[0]?.batchId
      return batchId ? table.shrinkSection({ batchId, sectionSizeType: '1/8' }) : okAsync()
    }),
]

const measure = (batch: Batch, metric: BatchMetricItem) => batch.recordBatchMetric(BatchMetricId.generate(), metric)
