/*
 * Handles one event, the rejection of a farm harvest, and leaves the archiving to
 * `HarvestArchiver`.
 */
import { E_FARM_HARVEST, type FarmHarvest } from '@/domain/collection'
import { type Archiver, type EntityEvent, errAsync, type ResultAsync, RuntimeError, type UserId } from '@/domain/kernel'
import { HarvestArchiver } from './HarvestArchiver'

/** Retires a harvest that was rejected. */
export class FarmHarvestArchiver implements Archiver<FarmHarvest> {
  readonly entityType = E_FARM_HARVEST

  archive(harvest: FarmHarvest, { which }: EntityEvent, systemUserId: UserId): ResultAsync<void> {
    // Any other event is returned as an error, so a wrong registration shows up and does not
    // archive a live harvest.
    if (which !== 'FarmHarvestRejected') {
      const message = `FarmHarvest archiver: Unexpected event.which '${which}', entityID=${harvest.id}`
      return errAsync(new RuntimeError(message))
    }
    // Built for each call, because the tenant and facility come from the harvest itself.
    const archiver = new HarvestArchiver(harvest.getFullEntityIdContext(), systemUserId)
    return archiver.archiveRejectedFarmHarvest(harvest).map(() => undefined)
  }
}
