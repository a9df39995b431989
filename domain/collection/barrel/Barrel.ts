/*
 * Records what happens to a barrel as events and looks up the farmer, plot or farm that its data
 * points to. Most commands do no more than hand an event name and a payload to recordThat, with
 * barrelEvents as the event table of the class. Registration, check-in with harvest and quality
 * control at the facility first run a check that reaches beyond the barrel, and record only when
 * it succeeds. The guards and the fields they read come from BarrelState. A failure travels as an
 * err in the returned result, so callers must look at the result before they rely on the event.
 */
import type { z } from 'zod'
import {
  asyncResult,
  combine,
  type Entity,
  type EntityEvent,
  type EntityId,
  type EventContext,
  ensureNoneHas,
  entityManager,
  err,
  findInDryRunOf,
  type ResultAsync,
} from '@/domain/kernel'
import { E_FARMER, E_PLOT, type Farm, type Farmer, type Plot } from '@/domain/registry'
import type { FarmHarvest } from '../farm-harvest/FarmHarvest'
import { E_FARM_HARVEST } from '../farm-harvest/ids'
import {
  FARM_HARVEST_STATUS_AWAITING_CHECKIN,
  FARM_HARVEST_STATUS_AWAITING_QUALITY_CONTROL,
} from '../farm-harvest/vocabulary'
import { BarrelState } from './BarrelState'
import { barrelEvents } from './events'
import type { BarrelId } from './ids'
import * as payloads from './payloads'

/**
 * Takes the input side of a schema, so callers pass what the schema accepts before parsing, not
 * what it yields after it. The key must be an export of the payloads module, which makes a
 * misspelt schema name a compile error.
 */
type PayloadOf<Schema extends keyof typeof payloads> = z.input<(typeof payloads)[Schema]>

/** A numbered container with a tag, on its way between the facility and the farmers who fill it with wet cocoa. */
export class Barrel extends BarrelState {
  override get _events() {
    return barrelEvents
  }

  /**
   * The label check comes first and creation hangs on it through andThen: with a label that is in
   * use, createWith is not called and the caller gets the error of the check. On success the new
   * barrel comes together with the event that created it. Inside the arrow function, this is still
   * the class that register was called on, so register must not be detached from its class.
   */
  static register(
    id: BarrelId,
    payload: PayloadOf<'BarrelRegisteredSchema'>,
    context?: EventContext,
  ): ResultAsync<[Barrel, EntityEvent]> {
    return Barrel.ensureBarrelLabelNumberIsAvailable(payload.labelNumber, context).andThen(() =>
      this.createWith(id, 'BarrelRegistered', payload, context),
    )
  }

  /**
   * Static, so a label can be tested before there is a barrel to ask. Success carries no value,
   * only the permission to go on.
   */
  static ensureBarrelLabelNumberIsAvailable(labelNumber: string, context?: EventContext): ResultAsync<void> {
    return ensureNoneHas(Barrel, { labelNumber }, `Barrel label number ${labelNumber} is already in use`, context)
  }

  /**
   * The payload may be left out, which works only as long as no field of its schema is required:
   * the default of an empty object would otherwise not compile.
   */
  resetToEmpty(payload: PayloadOf<'BarrelResetToEmptySchema'> = {}, context?: EventContext) {
    return this.recordThat('BarrelResetToEmpty', payload, context)
  }

  markRfidTagWritten(context?: EventContext) {
    return this.recordThat('BarrelRfidTagWritten', {}, context)
  }

  markRfidTagDamaged(context?: EventContext) {
    return this.recordThat('BarrelRfidTagDamaged', {}, context)
  }

  markBarrelDamaged(payload: PayloadOf<'BarrelDamagedSchema'> = {}, context?: EventContext) {
    return this.recordThat('BarrelDamaged', payload, context)
  }

  markBarrelDamageFixed(context?: EventContext) {
    return this.recordThat('BarrelDamageFixed', {}, context)
  }

  changeLabelNumber(payload: PayloadOf<'BarrelLabelNumberChangedSchema'>, context?: EventContext) {
    return this.recordThat('BarrelLabelNumberChanged', payload, context)
  }

  pickUpFromPickupZone(context?: EventContext) {
    return this.recordThat('BarrelPickedUpFromPickupZone', {}, context)
  }

  handToFarmer(payload: PayloadOf<'BarrelHandedToFarmerSchema'>, context?: EventContext) {
    return this.recordThat('BarrelHandedToFarmer', payload, context)
  }

  pickUpFromFarmer(payload: PayloadOf<'BarrelPickedUpFromFarmerSchema'>, context?: EventContext) {
    return this.recordThat('BarrelPickedUpFromFarmer', payload, context)
  }

  deliverToFacility(context?: EventContext) {
    return this.recordThat('BarrelDeliveredToFacility', {}, context)
  }

  /** The barrel joins a farm harvest and stays at the farmer until the note is signed. */
  filledFarmHarvestIdAssigned(payload: PayloadOf<'BarrelFilledHarvestIdAssignedSchema'>, context?: EventContext) {
    return this.recordThat('BarrelFilledHarvestIdAssigned', payload, context)
  }

  filledCollectFromFarmerWithFarmHarvestIdAssigned(
    payload: PayloadOf<'BarrelFilledCollectedFromFarmerSchema'>,
    context?: EventContext,
  ) {
    return this.recordThat('BarrelFilledCollectedFromFarmer', payload, context)
  }

  fillWithHarvest(payload: PayloadOf<'BarrelFilledWithHarvestSchema'>, context?: EventContext) {
    return this.recordThat('BarrelFilledWithHarvest', payload, context)
  }

  updateFarmHarvestIdOnFarmHarvestSplitting(
    payload: PayloadOf<'BarrelFarmHarvestIdChangedSchema'>,
    context?: EventContext,
  ) {
    return this.recordThat('BarrelFarmHarvestIdChanged', payload, context)
  }

  harvestVolumeEstimated(payload: PayloadOf<'BarrelHarvestVolumeEstimatedSchema'>, context?: EventContext) {
    return this.recordThat('BarrelHarvestVolumeEstimated', payload, context)
  }

  harvestVolumeEstimationCorrected(
    payload: PayloadOf<'BarrelHarvestVolumeEstimationCorrectedSchema'>,
    context?: EventContext,
  ) {
    return this.recordThat('BarrelHarvestVolumeEstimationCorrected', payload, context)
  }

  rejectHarvestAtFarmer(payload: PayloadOf<'BarrelHarvestRejectedAtFarmerSchema'>, context?: EventContext) {
    return this.recordThat('BarrelHarvestRejectedAtFarmer', payload, context)
  }

  rejectHarvestAfterPickup(payload: PayloadOf<'BarrelHarvestRejectedAfterPickupSchema'>, context?: EventContext) {
    return this.recordThat('BarrelHarvestRejectedAfterPickup', payload, context)
  }

  passQualityControlAtFarmer(
    payload: PayloadOf<'BarrelHarvestQualityControlPassedAtFarmerSchema'>,
    context?: EventContext,
  ) {
    return this.recordThat('BarrelHarvestQualityControlPassedAtFarmer', payload, context)
  }

  /** Only while the barrel's farm harvest awaits its quality control. */
  passQualityControlAtFacility(
    payload: PayloadOf<'BarrelHarvestQualityControlPassedAtFacilitySchema'>,
    context?: EventContext,
  ) {
    // Both conditions must hold before the event is recorded: the farm harvest has the awaiting
    // status, and its quality control has not been passed. A barrel without a collected harvest
    // fails earlier still, in loadFarmHarvest, so neither condition is then tested. The last step
    // ignores the values of the checks and needs only their success.
    return this.loadFarmHarvest()
      .andThen(farmHarvest =>
        combine(
          farmHarvest.ensureStatusIs(FARM_HARVEST_STATUS_AWAITING_QUALITY_CONTROL),
          farmHarvest.ensureQualityControlNotPassed(),
        ),
      )
      .andThen(() => this.recordThat('BarrelHarvestQualityControlPassedAtFacility', payload, context))
  }

  escalateHarvest(payload: PayloadOf<'BarrelHarvestEscalatedSchema'>, context?: EventContext) {
    return this.recordThat('BarrelHarvestEscalated', payload, context)
  }

  deescalateHarvest(context?: EventContext) {
    return this.recordThat('BarrelHarvestDeescalated', {}, context)
  }

  checkInWithoutHarvest(payload: PayloadOf<'BarrelWithoutHarvestCheckedInSchema'> = {}, context?: EventContext) {
    return this.recordThat('BarrelWithoutHarvestCheckedIn', payload, context)
  }

  /** Only while the barrel's farm harvest awaits its check-in. */
  checkInWithHarvest(payload: PayloadOf<'BarrelWithHarvestCheckedInSchema'>, context?: EventContext) {
    // The status belongs to the farm harvest and not to the barrel, so it has to be loaded before
    // the event can be recorded. If loading or the status check fails, recordThat is not reached.
    return this.loadFarmHarvest()
      .andThen(farmHarvest => farmHarvest.ensureStatusIs(FARM_HARVEST_STATUS_AWAITING_CHECKIN))
      .andThen(() => this.recordThat('BarrelWithHarvestCheckedIn', payload, context))
  }

  extractHarvest(context?: EventContext) {
    return this.recordThat('BarrelHarvestExtracted', {}, context)
  }

  cleanAtFacility(context?: EventContext) {
    return this.recordThat('BarrelCleanedAtFacility', {}, context)
  }

  delete(context?: EventContext) {
    return this.recordThat('BarrelDeleted', {}, context)
  }

  /**
   * The guard answers at once and asyncAndThen carries its result into the asynchronous lookup.
   * For a barrel without harvest the result is the guard's error, and no lookup is made.
   */
  getHarvestFarmer(): ResultAsync<Farmer> {
    return this.ensureHasHarvest().asyncAndThen(({ farmerId }) => this.load<Farmer>(E_FARMER, farmerId))
  }

  /**
   * Goes by the last pickup and not by the contents, so it works for a barrel without harvest too.
   * It fails when the last pickup was from a facility, even if the barrel holds a farmer's
   * harvest.
   */
  getPickedUpFromFarmer(): ResultAsync<Farmer> {
    return this.ensureWasPickedUpFromFarmer().asyncAndThen(({ id }) => this.load<Farmer>(E_FARMER, id))
  }

  /**
   * Uses the plot id stored in the harvest, so like getHarvestFarmer it fails for a barrel without
   * one.
   */
  getHarvestPlot(): ResultAsync<Plot> {
    return this.ensureHasHarvest().asyncAndThen(({ plotId }) => this.load<Plot>(E_PLOT, plotId))
  }

  /** The farm of the harvest's farmer on the harvest's plot. */
  getHarvestFarm(): ResultAsync<Farm> {
    // The harvest is checked here although getHarvestFarmer checks it again, because its plot id
    // is needed at the end to choose among the farmer's farms. Awaiting the chain gives a plain
    // result, so a failure to load the farmer or the farms passes through the last andThen
    // unchanged and findByPlotId is skipped.
    return asyncResult(async () => {
      const harvest = this.ensureHasHarvest()
      if (harvest.isErr()) return err(harvest.error)
      const farms = await this.getHarvestFarmer().andThen(farmer => farmer.getFarms())
      return farms.andThen(found => found.findByPlotId(harvest.value.plotId))
    })
  }

  /**
   * The id comes from ensureHarvestCollected, which asks for a harvest as well as a farm harvest
   * id. Unlike load, this passes the barrel itself to findInDryRunOf instead of asking the entity
   * manager directly; the commands that check the farm harvest's status depend on this path.
   */
  private loadFarmHarvest(): ResultAsync<FarmHarvest> {
    return this.ensureHarvestCollected().asyncAndThen(id => findInDryRunOf<FarmHarvest>(this, E_FARM_HARVEST, id))
  }

  /** What a barrel names belongs to its own tenant and facility. */
  private load<E extends Entity>(type: string, id: EntityId): ResultAsync<E> {
    // The compiler does not tie the type parameter to the type string, so each caller has to name
    // a matching pair, such as Farmer with E_FARMER.
    return entityManager().findOne<E>(type, id, this.getFullEntityIdContext())
  }

  /**
   * Runs once, while the class is being defined, so the pairs are in place before other code can
   * use Barrel. Each entry ties an event to the method that records it, and the name here must be
   * the one that the method passes to recordThat. A new command needs its entry here, and a
   * renamed method or event needs its string changed.
   */
  static {
    Barrel.Command('BarrelRegistered', 'register')
    Barrel.Command('BarrelResetToEmpty', 'resetToEmpty', [payloads.BarrelResetToEmptySchema])
    Barrel.Command('BarrelRfidTagWritten', 'markRfidTagWritten')
    Barrel.Command('BarrelRfidTagDamaged', 'markRfidTagDamaged')
    Barrel.Command('BarrelDamaged', 'markBarrelDamaged')
    Barrel.Command('BarrelDamageFixed', 'markBarrelDamageFixed')
    Barrel.Command('BarrelLabelNumberChanged', 'changeLabelNumber', [payloads.BarrelLabelNumberChangedSchema])
    Barrel.Command('BarrelPickedUpFromPickupZone', 'pickUpFromPickupZone')
    Barrel.Command('BarrelHandedToFarmer', 'handToFarmer')
    Barrel.Command('BarrelPickedUpFromFarmer', 'pickUpFromFarmer')
    Barrel.Command('BarrelDeliveredToFacility', 'deliverToFacility')
    Barrel.Command('BarrelFilledHarvestIdAssigned', 'filledFarmHarvestIdAssigned')
    Barrel.Command('BarrelFilledCollectedFromFarmer', 'filledCollectFromFarmerWithFarmHarvestIdAssigned')
    Barrel.Command('BarrelFilledWithHarvest', 'fillWithHarvest')
    Barrel.Command('BarrelFarmHarvestIdChanged', 'updateFarmHarvestIdOnFarmHarvestSplitting')
    Barrel.Command('BarrelHarvestVolumeEstimated', 'harvestVolumeEstimated')
    Barrel.Command('BarrelHarvestVolumeEstimationCorrected', 'harvestVolumeEstimationCorrected')
    Barrel.Command('BarrelHarvestRejectedAtFarmer', 'rejectHarvestAtFarmer')
    Barrel.Command('BarrelHarvestRejectedAfterPickup', 'rejectHarvestAfterPickup')
    Barrel.Command('BarrelHarvestQualityControlPassedAtFarmer', 'passQualityControlAtFarmer')
    Barrel.Command('BarrelHarvestQualityControlPassedAtFacility', 'passQualityControlAtFacility')
    Barrel.Command('BarrelHarvestEscalated', 'escalateHarvest')
    Barrel.Command('BarrelHarvestDeescalated', 'deescalateHarvest')
    Barrel.Command('BarrelWithoutHarvestCheckedIn', 'checkInWithoutHarvest')
    Barrel.Command('BarrelWithHarvestCheckedIn', 'checkInWithHarvest')
    Barrel.Command('BarrelHarvestExtracted', 'extractHarvest')
    Barrel.Command('BarrelCleanedAtFacility', 'cleanAtFacility')
    Barrel.Command('BarrelDeleted', 'delete')
  }
}
