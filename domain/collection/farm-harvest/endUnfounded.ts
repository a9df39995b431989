import { type EntityEvent, type EntityId, groupBy, isEntityCreatedEvent, okAsync, ResultAsync } from '@/domain/kernel'
import { FarmHarvest } from './FarmHarvest'
import { E_FARM_HARVEST } from './ids'
import { FARM_HARVEST_STATUS_REJECTED } from './vocabulary'

/**
 * Ends the harvests that somebody made of barrels which all went to somebody else: the server kept such a harvest, and
 * refused what was to bring the barrels into it. It gets the events that were sent, and the ids of those that are lost.
 */
export function endUnfoundedHarvests(
  events: readonly EntityEvent[],
  lostIds: ReadonlySet<string>,
): ResultAsync<unknown> {
  const made = events.filter(event => isEntityCreatedEvent(event) && event.metadata.entityType === E_FARM_HARVEST)
  const joining = groupBy(events, ({ payload }) => (payload as { farmHarvestId?: EntityId }).farmHarvestId)
  const unfounded = made.filter(({ metadata }) => {
    const barrels = joining.get(metadata.entityId) ?? []
    return barrels.length > 0 && barrels.every(({ id }) => lostIds.has(id))
  })
  return ResultAsync.combine(
    unfounded.map(({ metadata }) => FarmHarvest.loadByFullId<FarmHarvest>(metadata).andThen(end)),
  )
}

const end = (harvest: FarmHarvest): ResultAsync<unknown> =>
  harvest.status === FARM_HARVEST_STATUS_REJECTED
    ? okAsync()
    : harvest.reject({ rejectionReason: 'Its barrels went to somebody else', rejectedVolume: 0 })
