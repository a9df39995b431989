/*
 * Archives a rejected harvest alone, or a whole shipment with what lies behind its jute bags. For
 * a shipment, ids are first collected bag by bag and merged, then everything is archived within
 * one `recordTogether` step. Harvests, shares and bags go unconditionally; notes and batches go
 * only when nothing else still depends on them. That check counts the merged ids as archived
 * already, so those must be complete before the step begins.
 */
import { E_FARM_HARVEST, E_GRN, type FarmHarvest, FarmHarvestCollection, type Grn } from '@/domain/collection'
import {
  combine,
  combineAsync,
  type Entity,
  type EntityClassOrType,
  type EntityEvent,
  type EntityId,
  type EventContext,
  entityManager,
  err,
  type FullEntityIdContext,
  InvalidArgument,
  ok,
  okAsync,
  type Result,
  ResultAsync,
  recordTogether,
  USER_ROLE_SYSTEM,
  type UserId,
  uniq,
} from '@/domain/kernel'
import type { Batch } from '../batch/Batch'
import { BATCH_LOCATION_TYPE_BAGGED } from '../batch/BatchLocation'
import { E_BATCH } from '../batch/vocabulary'
import type { JuteBag } from '../jute-bag/JuteBag'
import { E_JUTE_BAG } from '../jute-bag/vocabulary'
import { E_JUTE_BAG_HARVEST } from '../jute-bag-harvest/vocabulary'
import type { Shipment } from '../shipment/Shipment'

/** What lies behind jute bags, from the harvests to the notes that the farmers signed. */
interface HarvestIds {
  juteBagHarvestIds: EntityId[]
  grnIds: EntityId[]
  farmHarvestIds: EntityId[]
  batchIds: EntityId[]
}

/**
 * `archiveByIds` asks for no more than this; notes and batches take their own way, since they may
 * have to stay.
 */
interface Archivable extends Entity {
  archive(context?: EventContext): ResultAsync<unknown>
}

/** Archives harvests that are finished, with whatever is finished along with them, as the system user. */
export class HarvestArchiver {
  readonly systemUserEventContext: EventContext

  constructor(
    readonly fullEntityIdContext: FullEntityIdContext,
    systemUserId: UserId,
  ) {
    const { tenantId, facilityId } = fullEntityIdContext
    this.systemUserEventContext = { tenantId, facilityId, userId: systemUserId, userRoles: [USER_ROLE_SYSTEM] }
  }

  archiveRejectedFarmHarvest(harvest: FarmHarvest): ResultAsync<EntityEvent> {
    // The check comes first, so a harvest that is not rejected yields an error and stays
    // unarchived.
    return harvest.ensureIsRejected().asyncAndThen(() => harvest.archive(this.systemUserEventContext))
  }

  /** The bags of the shipment with all that went into them. A batch or a note waits for the last of its harvests. */
  archiveByShipment(shipment: Shipment): ResultAsync<unknown> {
    // Both checks must pass before any bag is loaded: the shipment belongs to this archiver's
    // context and is ready to be archived.
    return combine(shipment.ensureMatchesContext(this.fullEntityIdContext), shipment.ensureCanArchive())
      .asyncAndThen(() => shipment.getJuteBags({ resetCache: true }))
      .andThen(juteBags => {
        // Only an empty shipment can be cancelled.
        if (juteBags.length === 0) return okAsync()
        // The list is not empty here, which `mergeIds` relies on.
        return juteBags
          .eachAsync(juteBag => this.collectIdsFromJuteBag(juteBag))
          .andThen(ids => this.mergeIds(ids))
          .andThen(ids => this.archiveTogether(ids, juteBags.exportEntityIds()))
      })
  }

  /** Within a step, `on` gives its copies. */
  archiveByIds(
    entityType: EntityClassOrType<Archivable>,
    ids: readonly EntityId[],
    on = (entity: Archivable) => entity,
  ): ResultAsync<unknown> {
    return this.forEach(entityType, ids, entity => on(entity).archive(this.systemUserEventContext))
  }

  /**
   * Succeeds without doing anything while another harvest of the note is still open. For a note
   * with harvests h1 and h2 and only h1 in `farmHarvestIds`, it stays unless h2 has its
   * `archivedAt`.
   */
  maybeArchiveGrn(grn: Grn, { farmHarvestIds }: HarvestIds): ResultAsync<unknown> {
    return grn
      .getFarmHarvests({ resetCache: true })
      .andThen(harvests =>
        areGone(harvests.exportArray(), farmHarvestIds) ? grn.archive(this.systemUserEventContext) : okAsync(),
      )
  }

  /**
   * A batch that is not bagged is an error and not skipped, so it fails the whole step.
   */
  maybeArchiveBatch(batch: Batch, { juteBagHarvestIds, farmHarvestIds }: HarvestIds): ResultAsync<unknown> {
    // The getters below are combined as plain results, so their data must be loaded beforehand.
    return batch
      .preload()
      .andThen(() =>
        combine(
          batch.ensureLocationTypeIs(BATCH_LOCATION_TYPE_BAGGED),
          batch.getJuteBagHarvests(),
          batch.getFarmHarvests(),
        ),
      )
      .andThen(([, shares, harvests]) => {
        // Both lists must be gone: a batch with shares j1 and j2 stays while j2 belongs to a bag
        // that has not been shipped. An empty list counts as gone.
        const isFinished =
          areGone(shares.exportArray(), juteBagHarvestIds) && areGone(harvests.exportArray(), farmHarvestIds)
        return isFinished ? batch.archiveAll(this.systemUserEventContext) : okAsync()
      })
  }

  /**
   * Goes from the bag to its shares, from these to their batches, and from the batches to the farm
   * harvests and their notes. Harvests without a note add no note id.
   */
  collectIdsFromJuteBag(juteBag: JuteBag): ResultAsync<HarvestIds> {
    return juteBag.getJuteBagHarvests({ resetCache: true }).andThen(shares => {
      // Several shares of a bag may come from one batch.
      const batchIds = uniq(shares.map(share => share.batchId))
      return new FarmHarvestCollection()
        .load({ batchId: batchIds }, juteBag.getFullEntityIdContext())
        .map(harvests => ({
          juteBagHarvestIds: shares.exportEntityIds(),
          grnIds: uniq(harvests.exportArray().flatMap(({ grnId }) => grnId ?? [])),
          farmHarvestIds: harvests.exportEntityIds(),
          batchIds,
        }))
    })
  }

  mergeIds(list: readonly HarvestIds[]): Result<HarvestIds> {
    // Unreachable from `archiveByShipment`, which returns early for a shipment without bags.
    if (list.length === 0) return err(new InvalidArgument('Cannot merge empty array'))
    // Bags can share batches: [b1, b2] and [b2, b3] become [b1, b2, b3], so nothing is archived
    // twice.
    const merge = (key: keyof HarvestIds) => uniq(list.flatMap(ids => ids[key]))
    return ok({
      juteBagHarvestIds: merge('juteBagHarvestIds'),
      grnIds: merge('grnIds'),
      farmHarvestIds: merge('farmHarvestIds'),
      batchIds: merge('batchIds'),
    })
  }

  /**
   * Notes and batches are judged by `ids` as well as by `archivedAt`, so the outcome does not
   * depend on which of the five parts finishes first. Each entity goes through `on` before it is
   * changed, which ties its event to the common step.
   */
  private archiveTogether(ids: HarvestIds, juteBagIds: EntityId[]): ResultAsync<unknown> {
    return recordTogether(on =>
      combineAsync(
        this.forEach<Grn>(E_GRN, ids.grnIds, grn => this.maybeArchiveGrn(on(grn), ids)),
        this.forEach<Batch>(E_BATCH, ids.batchIds, batch => this.maybeArchiveBatch(on(batch), ids)),
        this.archiveByIds(E_FARM_HARVEST, ids.farmHarvestIds, on),
        this.archiveByIds(E_JUTE_BAG_HARVEST, ids.juteBagHarvestIds, on),
        this.archiveByIds(E_JUTE_BAG, juteBagIds, on),
      ),
    )
  }

  private forEach<E extends Entity>(
    entityType: EntityClassOrType<E>,
    ids: readonly EntityId[],
    step: (entity: E) => ResultAsync<unknown>,
  ): ResultAsync<unknown> {
    // The lookup is bound to the archiver's own tenant and facility. A single failing step turns
    // the combined result into an error.
    return entityManager()
      .findMany(entityType, ids, this.fullEntityIdContext)
      .andThen(entities => ResultAsync.combine(entities.map(step)))
  }
}

/** Archived already, or about to be. */
const areGone = (entities: readonly Entity[], archivedNow: readonly EntityId[]) =>
  entities.every(({ id, archivedAt }) => archivedAt || archivedNow.includes(id))
