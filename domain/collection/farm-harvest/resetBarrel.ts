import {
  asyncResult,
  ErrorHandler,
  type EventContext,
  err,
  errAsync,
  findInDryRunOf,
  InvalidArgument,
  NotFound,
  ok,
  type ResultAsync,
  RuntimeError,
  recordTogether,
} from '@/domain/kernel'
import type { Barrel } from '../barrel/Barrel'
import type { FarmHarvest } from './FarmHarvest'
import { E_FARM_HARVEST, FarmHarvestId } from './ids'
import { FARM_HARVEST_STATUS_BATCH_ASSIGNED, FARM_HARVEST_STATUS_REJECTED, type FarmHarvestStatus } from './vocabulary'

const HAS_LEFT: readonly FarmHarvestStatus[] = [FARM_HARVEST_STATUS_BATCH_ASSIGNED, FARM_HARVEST_STATUS_REJECTED]

/**
 * Takes a barrel back to empty and available at its facility. What it holds is rejected first, as a harvest of its own
 * when it shares one with other barrels; the answer is that rejected harvest. There is none when the harvest has gone into
 * a batch or was rejected without the barrel, because somebody else had changed that.
 */
export function resetBarrel(
  barrel: Barrel,
  reason?: string,
  context?: EventContext,
): ResultAsync<FarmHarvest | undefined> {
  return recordTogether(on => reset(on(barrel), reason, context))
}

function reset(barrel: Barrel, reason?: string, context?: EventContext): ResultAsync<FarmHarvest | undefined> {
  return asyncResult(async () => {
    if (!barrel.harvest) return barrel.resetToEmpty({}, context).map(() => undefined)
    if (!reason) return err(new InvalidArgument('Harvest rejection reason is required for a filled barrel'))
    const rejectedVolume = barrel.harvest.volumeInLiters
    const throwAway = () =>
      barrel.rejectHarvestAfterPickup({ note: reason }, context).andThen(() => barrel.resetToEmpty({}, context))

    const found = await findHarvestOf(barrel)
    if (found.isErr()) return err(found.error)
    const shared = found.value
    if (!shared || HAS_LEFT.includes(shared.status)) {
      // What was emptied into the batch is out of its barrel. This cocoa stayed behind, and is thrown away now.
      return throwAway().map(() => undefined)
    }
    const barrels = await shared.getBarrels()
    if (barrels.isErr()) return err(barrels.error)
    if (!barrels.value.has(barrel)) return err(new RuntimeError('Barrels/harvest mismatch'))

    const isAlone = barrels.value.length === 1
    const own = isAlone ? ok(shared) : await splitOffAlone(barrel, shared, context)
    if (own.isErr()) return err(own.error)
    return own.value
      .reject({ rejectionReason: reason, rejectedVolume }, context)
      .andThen(throwAway)
      .andTee(() => own.value.forgetBarrels())
      .map(() => own.value)
  })
}

/** Nothing for a harvest that has been archived. */
function findHarvestOf(barrel: Barrel): ResultAsync<FarmHarvest | undefined> {
  const id = barrel.farmHarvestId
  // A barrel that was filled, but not collected yet.
  if (!id) return errAsync(new NotFound(`Entity of type ${E_FARM_HARVEST} not found by ID=${id}`))
  return findInDryRunOf<FarmHarvest>(barrel, E_FARM_HARVEST, id)
    .map((harvest): FarmHarvest | undefined => harvest)
    .orElse(ErrorHandler.when(NotFound, () => undefined))
}

const splitOffAlone = (barrel: Barrel, source: FarmHarvest, context?: EventContext): ResultAsync<FarmHarvest> =>
  source.splitOff(FarmHarvestId.generate(), [barrel.id], undefined, context).map(([harvest]) => harvest)
