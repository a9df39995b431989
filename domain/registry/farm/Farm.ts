/*
 * Ties a farmer to a plot and guards two rules by lookup: a farm goes active only on a plot that
 * is not held already, and a name that is given must be new for its farmer. The commands set no
 * fields themselves. They run their lookups first and then record an event, whose handler in
 * farmEvents changes the farm. Refusals travel as error results, so a failed lookup ends the chain
 * before recordThat or createWith is reached.
 */
import {
  asyncResult,
  type CDateTime,
  Entity,
  type EntityEvent,
  type EntityQuery,
  type EventContext,
  ensureThat,
  entityManager,
  err,
  fullEntityContextOverrides,
  ifDefinedAsync,
  NotFound,
  ok,
  okAsync,
  type Result,
  type ResultAsync,
} from '@/domain/kernel'
import type { Farmer } from '../farmer/Farmer'
import { E_FARMER, FARMER_STATUS_ACTIVE, type FarmerId } from '../farmer/vocabulary'
import type { Plot } from '../plot/Plot'
import { E_PLOT, type PlotId } from '../plot/vocabulary'
import { ensureNoneFound, unlessItsOwn } from '../uniqueness'
import { FarmEntityConflict, FarmStatusMismatch } from './errors'
import { farmEvents } from './events'
import type { FarmLandRightsChangedPayload, FarmRegisteredPayload, FarmRenamedPayload } from './payloads'
import { E_FARM, type FarmId, type FarmLandRight } from './vocabulary'

/** Says that a farmer works a plot, by which right and under which name. */
export class Farm extends Entity {
  // A farm that is loaded or created always has these.
  farmerId!: FarmerId
  plotId!: PlotId
  landRight!: FarmLandRight
  name!: string

  /**
   * Stays false unless an event activates the farm, so a registration that leaves isActive out
   * gives an inactive farm.
   */
  isActive = false
  activatedAt?: CDateTime = undefined
  deactivatedAt?: CDateTime = undefined

  override get _events() {
    return farmEvents
  }

  static register(
    id: FarmId,
    payload: FarmRegisteredPayload,
    context?: EventContext,
  ): ResultAsync<[Farm, EntityEvent]> {
    // The plot is looked up only for a farm that starts active, since an inactive one holds no
    // plot, and the name only if one is given.
    const { farmerId, plotId, isActive, name } = payload
    // A farmer's own active farm on the plot counts as well here: a plot has one active farm.
    const plotIsFree = isActive ? this.ensurePlotIdIsUniqueForActiveFarms(plotId, undefined, context) : okAsync()
    return plotIsFree
      .andThen(() => (name ? this.ensureFarmNameIsUniquePerFarmer(farmerId, name, context) : okAsync()))
      .andThen(() => this.createWith(id, 'FarmRegistered', payload, context))
  }

  activate(context?: EventContext) {
    // An active farm skips the lookup and goes straight to the event, whose validation refuses it
    // with FarmStatusMismatch.
    const plotIsFree = this.isActive
      ? okAsync()
      : Farm.ensurePlotIdIsUniqueForActiveFarms(this.plotId, this.farmerId, context)
    return plotIsFree.andThen(() => this.recordThat('FarmActivated', {}, context))
  }

  deactivate(context?: EventContext) {
    return this.recordThat('FarmDeactivated', {}, context)
  }

  rename(payload: FarmRenamedPayload = {}, context?: EventContext) {
    // The farm may be given the name it already has: unlessItsOwn lets a conflict pass that points
    // at this farm's id.
    return ifDefinedAsync(payload.name, name =>
      unlessItsOwn(this.id, Farm.ensureFarmNameIsUniquePerFarmer(this.farmerId, name, context)),
    ).andThen(() => this.recordThat('FarmRenamed', payload, context))
  }

  changeLandRights(payload: FarmLandRightsChangedPayload, context?: EventContext) {
    return this.recordThat('FarmLandRightsChanged', payload, context)
  }

  delete(context?: EventContext) {
    return this.recordThat('FarmDeleted', {}, context)
  }

  /**
   * Binds each command name, equal to the event's name in farmEvents, to a method by string. A
   * renamed method must be changed here as well.
   */
  static {
    Farm.Command('FarmRegistered', 'register')
    Farm.Command('FarmActivated', 'activate')
    Farm.Command('FarmDeactivated', 'deactivate')
    Farm.Command('FarmRenamed', 'rename')
    Farm.Command('FarmLandRightsChanged', 'changeLandRights')
    Farm.Command('FarmDeleted', 'delete')
  }

  getFarmer(): ResultAsync<Farmer> {
    // Found by type name, with Farmer imported as a type only: Farmer.ts imports this class at run
    // time, and a value import back would close a cycle.
    return entityManager().findOne<Farmer>(E_FARMER, this.farmerId, this.getFullEntityIdContext())
  }

  getPlot(): ResultAsync<Plot> {
    return entityManager().findOne<Plot>(E_PLOT, this.plotId, this.getFullEntityIdContext())
  }

  ensureActivityStatusIs(expected: boolean): Result<true> {
    return ensureThat(
      this.isActive === expected,
      () => new FarmStatusMismatch(this.getFullId(), expected, this.isActive),
    )
  }

  static findFarmerFarms(farmerId: FarmerId, query: EntityQuery<Farm>, context?: EventContext): ResultAsync<Farm[]> {
    // farmerId comes last, so a query that carries a farmerId of its own can't widen the search to
    // another farmer.
    const conditions = { ...query, farmerId }
    return entityManager().findMany<Farm>(E_FARM, conditions, fullEntityContextOverrides(context))
  }

  static findFarmerFarm(farmerId: FarmerId, query: EntityQuery<Farm>, context?: EventContext): ResultAsync<Farm> {
    // One match is enough. An empty list leaves farm undefined, which becomes NotFound.
    return Farm.findFarmerFarms(farmerId, { ...query, $limit: 1 }, context).andThen(([farm]) =>
      ensureThat(farm, NotFound, [`Farm not found by query: ${JSON.stringify(query)}`]),
    )
  }

  static ensureFarmNameIsUniquePerFarmer(farmerId: FarmerId, name: string, context?: EventContext): ResultAsync<void> {
    const message = `Farm with name "${name}" already exist for farmer ${farmerId}`
    // The lookup is turned round: a farm that is found is the failure, and the conflict carries
    // its id.
    return ensureNoneFound(
      Farm.findFarmerFarm(farmerId, { name }, context),
      farm => new FarmEntityConflict(farm.id, message),
    )
  }

  /** Farms of farmers who are not active themselves don't hold a plot; nor do those of the excepted farmer. */
  static ensurePlotIdIsUniqueForActiveFarms(
    plotId: PlotId,
    exceptFarmerId?: FarmerId,
    context?: EventContext,
  ): ResultAsync<void> {
    return asyncResult(async () => {
      const scope = fullEntityContextOverrides(context)
      const farms = await entityManager().findMany<Farm>(E_FARM, { plotId, isActive: true }, scope)
      if (farms.isErr()) return err(farms.error)
      // Without an excepted farmer nothing is filtered out, as no farm has undefined for its
      // farmerId.
      const others = farms.value.filter(farm => farm.farmerId !== exceptFarmerId)
      if (others.length === 0) return ok()

      // One entry per farmer, the later farm winning: farms f1 and f2 of farmer A and f3 of B give
      // A to f2 and B to f3.
      const farmIdsByFarmer = new Map(others.map(farm => [farm.farmerId, farm.id]))
      const holders: EntityQuery<Farmer> = { id: [...farmIdsByFarmer.keys()], status: FARMER_STATUS_ACTIVE }
      const farmers = await entityManager().findMany<Farmer>(E_FARMER, holders, scope)
      if (farmers.isErr()) return err(farmers.error)
      // One active holder is enough to refuse the plot, and the message names only that one.
      const [farmer] = farmers.value
      if (!farmer) return ok()

      // The cast holds because the farmers were asked for by the keys of this very map.
      const farmId = farmIdsByFarmer.get(farmer.id) as FarmId
      const message = `Plot ${plotId} is in use by: farmer ID='${farmer.id}', farm ID='${farmId}'`
      return err(new FarmEntityConflict(farmId, message))
    })
  }
}
