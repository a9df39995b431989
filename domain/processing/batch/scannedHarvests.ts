import {
  type Barrel,
  BarrelHarvestMissing,
  E_FARM_HARVEST,
  FARM_HARVEST_STATUS_AWAITING_FERMENTATION,
  type FarmHarvest,
  FarmHarvestGradedCollection,
  FarmHarvestId,
} from '@/domain/collection'
import {
  asyncResult,
  combine,
  type EntityId,
  type EventContext,
  ensureThat,
  entityManager,
  err,
  errAsync,
  findInDryRunOf,
  InvalidArgument,
  ok,
  ResultAsync,
  recordTogether,
} from '@/domain/kernel'
import type { Tumbler } from '../tumbler/Tumbler'
import { E_TUMBLER } from '../tumbler/vocabulary'
import type { Batch } from './Batch'
import { createBatch } from './creating'
import { ScannedHarvestDivided } from './errors'
import type { BatchId } from './vocabulary'

/** The barrels of one harvest that stand at the tumbler, and what was measured in them. */
export interface ScannedHarvest {
  barrels: readonly Barrel[]
  /** Without a value, that of the harvest stays. */
  ph?: number
  brixPct?: number
}

/**
 * Makes a batch of what was scanned. Barrels that were not scanned stay behind in their harvest, and a harvest that still
 * ferments is ready by going into the batch. All of it is recorded, or nothing.
 */
export function createBatchOfScanned(
  batchId: BatchId,
  tumblerId: EntityId,
  scanned: readonly ScannedHarvest[],
  context?: EventContext,
): ResultAsync<Batch> {
  return entityManager()
    .findOne<Tumbler>(E_TUMBLER, tumblerId)
    .andThen(tumbler =>
      recordTogether(on => {
        const harvests = scanned.map(({ barrels, ...measured }) =>
          bringToTumbler({ ...measured, barrels: barrels.map(barrel => on(barrel)) }, context),
        )
        return ResultAsync.combine(harvests)
          .andThen(ofOneGrade)
          .andThen(graded => createBatch(batchId, on(tumbler), graded, context))
      }),
    )
}

/** The harvest as it goes into the batch: that of the scanned barrels, and of no others. */
function bringToTumbler({ barrels, ph, brixPct }: ScannedHarvest, context?: EventContext): ResultAsync<FarmHarvest> {
  return asyncResult(async () => {
    const found = await findHarvestOf(barrels)
    if (found.isErr()) return found
    const measured = found.value
    // Before the harvest is split: what was measured is true of both parts.
    const withPh = ph === undefined ? ok() : await measured.setPh({ ph }, context)
    if (withPh.isErr()) return err(withPh.error)
    const withBrix = brixPct === undefined ? ok() : await measured.setBrixPct({ brixPct }, context)
    if (withBrix.isErr()) return err(withBrix.error)

    const taken = await leaveOthersBehind(measured, barrels, context)
    if (taken.isErr() || taken.value.status !== FARM_HARVEST_STATUS_AWAITING_FERMENTATION) return taken
    return taken.value.markReadyForBatch(context).map(() => taken.value)
  })
}

/** The harvest that they carry by now, which may not be the one that they were scanned with. */
function findHarvestOf([first, ...others]: readonly Barrel[]): ResultAsync<FarmHarvest> {
  if (!first) return errAsync(new InvalidArgument('No barrel was scanned'))
  return ensureThat(first.farmHarvestId, BarrelHarvestMissing, [first.id]).asyncAndThen(id => {
    const apart = others.find(({ farmHarvestId }) => farmHarvestId !== id)
    if (apart) return errAsync(new ScannedHarvestDivided(apart.id))
    return findInDryRunOf<FarmHarvest>(first, E_FARM_HARVEST, id)
  })
}

function leaveOthersBehind(
  harvest: FarmHarvest,
  barrels: readonly Barrel[],
  context?: EventContext,
): ResultAsync<FarmHarvest> {
  const ids = barrels.map(({ id }) => id)
  return harvest.getBarrels().andThen(held => {
    const isWhole = held.length === ids.length && ids.every(id => held.has(id))
    if (isWhole) return ok(harvest)
    return harvest.splitOff(FarmHarvestId.generate(), ids, undefined, context).map(([apart]) => apart)
  })
}

function ofOneGrade(harvests: readonly FarmHarvest[]) {
  const graded = new FarmHarvestGradedCollection()
  return combine(...harvests.map(harvest => graded.add(harvest))).map(() => graded)
}
