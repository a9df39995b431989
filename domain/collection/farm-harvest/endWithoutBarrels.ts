import { type EntityId, entityManager, groupBy, okAsync, ResultAsync } from '@/domain/kernel'
import type { Barrel } from '../barrel/Barrel'
import { E_BARREL } from '../barrel/ids'
import type { FarmHarvest } from './FarmHarvest'
import { E_FARM_HARVEST } from './ids'
import { FARM_HARVEST_STATUS_REJECTED } from './vocabulary'

/**
 * Ends the harvests that somebody made of barrels which all went to somebody else: the server keeps such a harvest, and
 * refuses what was to bring the barrels into it. Each barrel that did not come names the harvest once; ids of anything else
 * are left out.
 */
export function endHarvestsWithoutBarrels(namedByBarrels: readonly EntityId[]): ResultAsync<unknown> {
  const missing = groupBy(namedByBarrels, id => id)
  return entityManager()
    .findMany<FarmHarvest>(E_FARM_HARVEST, [...missing.keys()])
    .andThen(harvests =>
      ResultAsync.combine(harvests.map(harvest => endIfEmpty(harvest, missing.get(harvest.id)?.length ?? 0))),
    )
}

function endIfEmpty(harvest: FarmHarvest, missingCount: number): ResultAsync<unknown> {
  const { id, status, agBarrelsHistory = [], agVolumeInLiters } = harvest
  // What went into a batch has left its barrels, too.
  const hadOthers = agBarrelsHistory.length > missingCount
  // What was rejected with litres would keep them, though the barrels have brought them to somebody else.
  const hasEnded = status === FARM_HARVEST_STATUS_REJECTED && !agVolumeInLiters
  if (hadOthers || hasEnded) return okAsync()
  return entityManager()
    .count<Barrel>(E_BARREL, { farmHarvestId: id })
    .andThen(count =>
      count > 0
        ? okAsync()
        : harvest.reject({ rejectionReason: 'Its barrels went to somebody else', rejectedVolume: 0 }),
    )
}
