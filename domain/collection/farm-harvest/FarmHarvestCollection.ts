/*
 * Groups farm harvests so that they can be checked, totalled and loaded together. The base
 * collection sums volumes and weights over its harvests; the two subclasses each add a condition
 * for membership, one a farmer and a missing note, the other a grade. They state it by extending
 * ensureMatchesContext, and carry their own field along in _init. The loaders for unsigned and
 * signed harvests take different paths, because a signed harvest fails the membership check.
 */
import {
  type CDateTime,
  combine,
  EntityCollection,
  type EntityId,
  type EntityQuery,
  entityManager,
  err,
  type FarmHarvestGrade,
  type FullEntityIdContext,
  type IdsOrQuery,
  isIds,
  ok,
  type Result,
  type ResultAsync,
} from '@/domain/kernel'
import type { Barrel } from '../barrel/Barrel'
import { E_BARREL } from '../barrel/ids'
import { FarmHarvestGradedCollectionHasNoGrade } from './errors'
import type { FarmHarvest } from './FarmHarvest'
import { E_FARM_HARVEST } from './ids'
import { FARM_HARVEST_STATUS_COLLECTED } from './vocabulary'

type QueryContext = Partial<FullEntityIdContext>

export class FarmHarvestCollection extends EntityCollection<FarmHarvest> {
  constructor(harvests?: readonly FarmHarvest[]) {
    super(E_FARM_HARVEST, harvests)
  }

  /**
   * Returns the same instance, so a change made through the result shows here as well.
   */
  override readonly(): this {
    return this
  }

  ensureAreReadyForBatch(at?: CDateTime, ignoreFermentationTime = false): Result<void> {
    // Without `at`, the harvest's own default applies, which is the current time.
    // ignoreFermentationTime waives only the hours: a harvest in a status other than fermenting or
    // ready still fails.
    return this.each(harvest => harvest.ensureIsReadyForBatch(at, ignoreFermentationTime)).map(() => undefined)
  }

  getTotalVolumeInLiters(): ResultAsync<number> {
    return this.eachAsync(harvest => harvest.getVolumeInLiters()).map(sum)
  }

  /** In grams; a harvest without a weight adds nothing. */
  getTotalWetWeight(): ResultAsync<number> {
    return this.eachAsync(harvest => harvest.getWetWeight().map((weight = 0) => weight)).map(sum)
  }
}

/**
 * Starts from 0, so a collection without harvests totals 0 and not an error; 50 and 37.5 give
 * 87.5. The methods above may use it before its declaration because they run only after the module
 * has loaded.
 */
const sum = (amounts: number[]) => amounts.reduce((total, amount) => total + amount, 0)

/** One farmer's harvests, for the goods received note that the farmer signs for them. */
export class FarmHarvestGrnCollection extends FarmHarvestCollection {
  /**
   * Assigned after super() returns, so code that runs inside the base constructor does not see it
   * yet.
   */
  farmerId!: EntityId

  constructor(farmerId: EntityId, harvests?: readonly FarmHarvest[]) {
    super(harvests)
    this.farmerId = farmerId
  }

  /** Counts as loaded; the harvests are taken as they are. */
  static new(farmerId: EntityId, harvests: readonly FarmHarvest[] = []) {
    return new FarmHarvestGrnCollection(farmerId, harvests)
  }

  /** The farmer's harvests that wait for a signature. One whose barrels somebody else had collected first is empty. */
  static loadUnsignedBy(farmerId: EntityId, context?: QueryContext) {
    const unsigned: EntityQuery<FarmHarvest> = { grnId: undefined, status: FARM_HARVEST_STATUS_COLLECTED }
    // One query fetches the barrels of all the harvests found, and a harvest stays only if at
    // least one barrel still points to it. With two harvests and barrels that name just the first,
    // the second is dropped.
    return new FarmHarvestGrnCollection(farmerId).load(unsigned, context).andThen(harvests =>
      entityManager()
        .findMany<Barrel>(E_BARREL, { farmHarvestId: harvests.exportEntityIds() }, context)
        .map(barrels => harvests.filter(({ id }) => barrels.some(({ farmHarvestId }) => farmHarvestId === id))),
    )
  }

  /**
   * The query names the farmer itself, since it bypasses `load`, which would have added the
   * farmerId.
   */
  static loadSignedBy(farmerId: EntityId, grnId: EntityId, context?: QueryContext) {
    // Not through `load`, which refuses harvests that have their note.
    return entityManager()
      .findMany<FarmHarvest>(E_FARM_HARVEST, { farmerId, grnId }, context)
      .map(harvests => FarmHarvestGrnCollection.new(farmerId, harvests))
  }

  override _init(source?: this) {
    super._init(source)
    if (source) this.farmerId = source.farmerId
  }

  override load(idsOrQuery: IdsOrQuery<FarmHarvest>, context?: QueryContext) {
    const query = isIds(idsOrQuery) ? { id: idsOrQuery } : idsOrQuery
    // farmerId comes last in the spread, so it overrides one given in the query. Ids are narrowed
    // in the same way: the id of another farmer's harvest matches nothing.
    return super.load({ ...query, farmerId: this.farmerId }, context)
  }

  override ensureMatchesContext(harvest: FarmHarvest): Result<void> {
    return combine(
      super.ensureMatchesContext(harvest),
      harvest.ensureMatchesFarmerId(this.farmerId),
      harvest.ensureHasNoGrnAssigned(),
    ).map(() => undefined)
  }
}

/** Harvests of one grade, as a batch takes them: that of the harvest put in last. */
export class FarmHarvestGradedCollection extends FarmHarvestCollection {
  grade?: FarmHarvestGrade

  static newGraded(grade: FarmHarvestGrade) {
    const collection = new FarmHarvestGradedCollection()
    collection.grade = grade
    return collection
  }

  override _init(source?: this) {
    super._init(source)
    if (source) this.grade = source.grade
  }

  /**
   * The grade is compared only once the base check has passed.
   */
  override ensureMatchesContext(harvest: FarmHarvest): Result<void> {
    return super.ensureMatchesContext(harvest).andThen(() => this.ensureFarmHarvestMatchesGrade(harvest))
  }

  ensureHasGrade(): Result<void> {
    return this.grade ? ok() : err(new FarmHarvestGradedCollectionHasNoGrade())
  }

  ensureFarmHarvestMatchesGrade(harvest: FarmHarvest): Result<void> {
    // A collection without a grade takes any harvest. After setEntityUnsafe has put one in, its
    // grade binds those that are checked later.
    return this.grade ? harvest.ensureGradeIs(this.grade) : ok()
  }

  override setEntityUnsafe(harvest: FarmHarvest) {
    super.setEntityUnsafe(harvest)
    // Overwrites the grade without comparing, so callers that need a single grade must run
    // ensureMatchesContext first.
    this.grade = harvest.grade
  }
}
