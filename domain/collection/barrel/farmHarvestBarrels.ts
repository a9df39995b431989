import {
  combine,
  type EntityId,
  type EntityReadonlyCollection,
  type EventContext,
  type FullEntityIdContext,
  type MaybeAsyncResult,
  ok,
  Result,
  type ResultAsync,
} from '@/domain/kernel'
import type { Barrel } from './Barrel'
import { BARREL_LOCATION_TYPE_FARMER, BarrelLocation } from './BarrelLocation'
import {
  BARREL_CONTENTS_STATUS_FILLED,
  type BarrelEscalationType,
  type BarrelHarvestQualityControlPassedStatus as PassedStatus,
} from './vocabulary'

interface GrowingCollection extends EntityReadonlyCollection<Barrel> {
  add(barrel: Barrel): MaybeAsyncResult<void>
}

// biome-ignore lint/suspicious/noExplicitAny: TypeScript asks this constructor of every class that a mixin extends
type GrowingCollectionClass = new (...args: any[]) => GrowingCollection

/**
 * Binds a barrel collection to the harvest of one farmer's plot, and adds what is done at once to all its barrels or to
 * those with the given ids. Every such step gives the barrels it acted on. A barrel that refuses does not stop the
 * others, so a caller tries the step on throwaway copies first.
 */
export function ofOneFarmHarvest<Base extends GrowingCollectionClass>(Base: Base) {
  return class extends Base {
    farmerId!: EntityId
    plotId!: EntityId

    override _init(source?: this) {
      super._init(source)
      if (!source) return
      this.farmerId = source.farmerId
      this.plotId = source.plotId
    }

    loadByHarvestId(farmHarvestId: EntityId, context: FullEntityIdContext): ResultAsync<this> {
      return this.load({ farmHarvestId }, context)
    }

    /** A member holds a harvest of this farmer and plot; one that is still at a farmer is at this one. */
    override ensureMatchesContext(barrel: Barrel): Result<void> {
      return super
        .ensureMatchesContext(barrel)
        .andThen(() =>
          combine(
            barrel.ensureStatusIs({ contentsStatus: [BARREL_CONTENTS_STATUS_FILLED] }),
            barrel.ensureHasHarvestFrom(this.farmerId, this.plotId),
          ),
        )
        .andThen(() => {
          const isAtFarmer = BarrelLocation.is(BARREL_LOCATION_TYPE_FARMER, barrel.location)
          return isAtFarmer ? barrel.ensureLocationIs(BarrelLocation.farmer(this.farmerId)) : ok()
        })
    }

    /** The members with these ids. None may be missing. */
    withIds(ids: readonly EntityId[]): Result<this> {
      return Result.combine(ids.map(id => this.ensureHas(id))).map(() => this.filterByIds(ids))
    }

    /** Without a volume the barrel is full. */
    addAndFillWithHarvest(barrel: Barrel, volumeInLiters?: number): ResultAsync<Barrel> {
      const { farmerId, plotId } = this
      return this.ensureNotHas(barrel)
        .asyncAndThen(() => barrel.fillWithHarvest({ farmerId, plotId, volumeInLiters }))
        .andThen(() => this.add(barrel))
        .map(() => barrel)
    }

    passQualityControlAtFarmerAll(status: PassedStatus, note?: string, context?: EventContext) {
      const { farmerId } = this
      return onEach(this, barrel => barrel.passQualityControlAtFarmer({ farmerId, status, note }, context))
    }

    passQualityControlAtFarmer(ids: readonly EntityId[], status: PassedStatus, note?: string, context?: EventContext) {
      return this.withIds(ids).asyncAndThen(barrels => barrels.passQualityControlAtFarmerAll(status, note, context))
    }

    passQualityControlAtFacilityAll(status: PassedStatus, note?: string, context?: EventContext) {
      return onEach(this, barrel => barrel.passQualityControlAtFacility({ status, note }, context))
    }

    passQualityControlAtFacility(
      ids: readonly EntityId[],
      status: PassedStatus,
      note?: string,
      context?: EventContext,
    ) {
      return this.withIds(ids).asyncAndThen(barrels => barrels.passQualityControlAtFacilityAll(status, note, context))
    }

    escalateAll(types: BarrelEscalationType[], reason: string, context?: EventContext) {
      return onEach(this, barrel => barrel.escalateHarvest({ types, reason }, context))
    }

    escalate(ids: readonly EntityId[], types: BarrelEscalationType[], reason: string, context?: EventContext) {
      return this.withIds(ids).asyncAndThen(barrels => barrels.escalateAll(types, reason, context))
    }

    deescalateAll(context?: EventContext) {
      return onEach(this, barrel => barrel.deescalateHarvest(context))
    }

    deescalate(ids: readonly EntityId[], context?: EventContext) {
      return this.withIds(ids).asyncAndThen(barrels => barrels.deescalateAll(context))
    }

    rejectAtFarmerAll(note?: string, context?: EventContext) {
      const { farmerId } = this
      return onEach(this, barrel => barrel.rejectHarvestAtFarmer({ farmerId, note }, context))
    }

    rejectAtFarmer(ids: readonly EntityId[], note?: string, context?: EventContext) {
      return this.withIds(ids).asyncAndThen(barrels => barrels.rejectAtFarmerAll(note, context))
    }
  }
}

function onEach<Barrels extends GrowingCollection>(
  barrels: Barrels,
  step: (barrel: Barrel) => ResultAsync<unknown>,
): ResultAsync<Barrels> {
  return barrels.eachAsync(step).map(() => barrels)
}
