/*
 * Keeps the state of a barrel and answers questions about it without changing it. The ensure
 * methods return a result: ok, often with the value that was found, or an err that says which
 * condition failed. Because the value is handed on, larger checks are built from smaller ones with
 * andThen, and the first failure ends the chain. Contents, current location and last pickup are
 * separate groups of fields, so a check of one says nothing about the others. Rules that depend on
 * time take the moment as a parameter and otherwise ask the entity manager's event context.
 */
import {
  type CDateTime,
  Entity,
  type EntityId,
  ensureThat,
  entityManager,
  err,
  type Facility,
  ok,
  type Result,
  type UserId,
} from '@/domain/kernel'
import {
  BARREL_LOCATION_TYPE_FACILITY,
  BARREL_LOCATION_TYPE_FARMER,
  BarrelLocation,
  type BarrelLocationType,
} from './BarrelLocation'
import { type BarrelType, barrelTypeProps, ensureBarrelTypeVolumeIsInRange } from './barrelType'
import type { BarrelDamage, BarrelHarvest, BarrelHarvestEscalation, BarrelHarvestQuality } from './contents'
import * as errors from './errors'
import {
  BARREL_CONTENTS_STATUS_DIRTY,
  BARREL_CONTENTS_STATUS_EMPTY,
  BARREL_LOCATION_STATUS_OUTSIDE,
  type BarrelContentsStatus,
  BarrelDirtyTimeout,
  type BarrelLocationStatus,
  type BarrelRfidTagStatus,
  type BarrelStatusField,
  type ExpectedBarrelStatuses,
} from './vocabulary'

// The created event sets such a field before anybody else sees the barrel.
const fromRegistration = undefined as never

/** What is known about a barrel, and the questions that rules and screens ask about it. None of them changes it. */
export abstract class BarrelState extends Entity {
  /**
   * The undefined behind these fields is cast to never, which fits every type. The compiler
   * therefore gives no warning when one is read before the created event has set it.
   */
  barrelType: BarrelType = fromRegistration
  labelNumber: string = fromRegistration
  rfidTagStatus: BarrelRfidTagStatus = fromRegistration
  /**
   * Absent means undamaged: ensureIsNotDamaged tests for nothing but its presence.
   */
  damageStatus?: BarrelDamage = undefined

  /**
   * The location names a place and the status next to it is a field of its own. ensureLocationIs
   * reads the first and ensureStatusIs the second, so an event that moves the barrel has to keep
   * the two in step.
   */
  location: BarrelLocation = fromRegistration
  locationStatus: BarrelLocationStatus = fromRegistration
  locationChangedAt: CDateTime = fromRegistration
  locationChangedBy: UserId = fromRegistration
  /** Where, when and by whom the barrel was last taken from a facility or a farmer. */
  pickedUpFrom?: BarrelLocation = undefined
  pickedUpAt?: CDateTime = undefined
  pickedUpBy?: UserId = undefined

  contentsStatus: BarrelContentsStatus = fromRegistration
  /** Present exactly while the contents are dirty. */
  dirtySince?: CDateTime = undefined
  /** Present exactly while the contents are filled. */
  harvest?: BarrelHarvest = undefined
  /** The farm harvest that the barrel's harvest belongs to, once it was collected. */
  farmHarvestId?: EntityId = undefined

  /**
   * Field paths given as strings, where a dot reaches into a nested record, so renaming one of
   * these fields means changing its string here too.
   */
  override get _standing() {
    return ['location', 'locationStatus', 'contentsStatus', 'farmHarvestId', 'harvest.escalationStatus']
  }

  getTypeName() {
    return barrelTypeProps(this.barrelType).typeName
  }

  /**
   * Undefined for a type that has no subname, such as the small one.
   */
  getTypeSubname() {
    return barrelTypeProps(this.barrelType).typeSubname
  }

  getVolumeInLitres() {
    return barrelTypeProps(this.barrelType).volume
  }

  getTareWeightInGrams() {
    return barrelTypeProps(this.barrelType).tareWeightInGrams
  }

  /** What the harvest weighs when barrel and harvest weigh this much together, to the nearest gram. */
  calculateHarvestNetWeightInGrams(grossWeight: number, tareWeight = this.getTareWeightInGrams()): Result<number> {
    // Rounding comes before the test, so less than half a gram counts as nothing. With a tare of
    // 2750, a gross weight of 30000 gives 27250, while 2750.4 rounds to 0 and is an error.
    const netWeight = Math.round(grossWeight - tareWeight)
    if (netWeight > 0) return ok(netWeight)
    return err(new errors.BarrelHarvestWeightOutOfRange(this.id, grossWeight, tareWeight, netWeight))
  }

  /** The place of this barrel when it is at a facility: always its own. */
  currentFacilityLocation() {
    return BarrelLocation.facility(this.facilityId)
  }

  getPickedUpFromFacility(): Result<Facility> {
    return this.ensureWasPickedUpFromFacility().andThen(({ id }) => entityManager().getFacility(id))
  }

  /**
   * Each field in the expectation must match, and it matches when its current value is one of
   * those listed. A field left undefined is not checked, an empty list admits nothing, and an
   * empty expectation succeeds. The error names just the fields that did not match.
   */
  ensureStatusIs(expected: ExpectedBarrelStatuses): Result<void> {
    const fields = Object.keys(expected) as BarrelStatusField[]
    const mismatches = fields.filter(field => {
      const admitted: readonly string[] | undefined = expected[field]
      return admitted && !admitted.includes(this[field])
    })
    if (mismatches.length === 0) return ok()
    const unmet = Object.fromEntries(mismatches.map(field => [field, expected[field]]))
    return err(errors.BarrelStatusMismatch.forBarrel(this, unmet))
  }

  /** Without a time: now. */
  ensureDirtyCanBeHandedToFarmer(at = currentDateTime()): Result<void> {
    // The contents are tested first, so a barrel that is not dirty gets a status mismatch and not
    // a time limit error. The limit itself is excluded: at exactly BarrelDirtyTimeout after
    // dirtySince it is too late. A missing dirtySince counts as too late as well.
    return this.ensureStatusIs({ contentsStatus: [BARREL_CONTENTS_STATUS_DIRTY] }).andThen(() => {
      const isInTime = this.dirtySince && at.diff(this.dirtySince).toMillis() < BarrelDirtyTimeout.toMillis()
      return isInTime ? ok() : err(errors.BarrelDirtyTimeLimitExceeded.forBarrel(this))
    })
  }

  /** Without a time: now. */
  ensureCanBeHandedToFarmerWithCurrentStatus(at = currentDateTime()): Result<void> {
    // Both fields must match: empty or dirty, and outside. An empty barrel then passes whatever
    // the time, while a dirty one must also be within its time limit.
    return this.ensureStatusIs({
      contentsStatus: [BARREL_CONTENTS_STATUS_EMPTY, BARREL_CONTENTS_STATUS_DIRTY],
      locationStatus: [BARREL_LOCATION_STATUS_OUTSIDE],
    }).andThen(() =>
      this.contentsStatus === BARREL_CONTENTS_STATUS_DIRTY ? this.ensureDirtyCanBeHandedToFarmer(at) : ok(),
    )
  }

  ensureLocationTypeIs(type: BarrelLocationType): Result<void> {
    if (BarrelLocation.is(type, this.location)) return ok()
    return err(errors.BarrelLocationTypeMismatch.forBarrel(this, type))
  }

  /**
   * The type goes first because an id means something only together with it. A wrong kind of place
   * and a wrong place of the right kind give different errors.
   */
  ensureLocationIs({ type, id }: BarrelLocation): Result<void> {
    return this.ensureLocationTypeIs(type).andThen(() =>
      this.location.id === id ? ok() : err(errors.BarrelLocationIdMismatch.forBarrel(this, type, id)),
    )
  }

  ensureHasHarvest(): Result<BarrelHarvest> {
    return ensureThat(this.harvest, errors.BarrelHarvestMissing, [this.id])
  }

  ensureHasNoHarvest(): Result<void> {
    return this.harvest ? err(new errors.BarrelContainsHarvest(this.id)) : ok()
  }

  /**
   * Without a plot id the harvest's own plot is put in its place, so the comparison of plots
   * cannot fail and the farmer alone decides.
   */
  ensureHasHarvestFrom(farmerId: EntityId, plotId?: EntityId): Result<BarrelHarvest> {
    return this.ensureHasHarvest().andThen(harvest => {
      const expected = { farmerId, plotId: plotId ?? harvest.plotId }
      if (harvest.farmerId === expected.farmerId && harvest.plotId === expected.plotId) return ok(harvest)
      return err(errors.BarrelHarvestOriginMismatch.fromBarrel(this, expected))
    })
  }

  /**
   * The expression yields the farm harvest id, but only while there is a harvest: an id without
   * one is not enough.
   */
  ensureHarvestCollected(): Result<EntityId> {
    return ensureThat(this.harvest && this.farmHarvestId, errors.BarrelHarvestWasNotCollected, [this.id])
  }

  /**
   * A weight counts only once the harvest belongs to a farm harvest, and a weight of 0 is treated
   * as not weighed.
   */
  ensureHarvestWeighed(): Result<number> {
    const weight = this.farmHarvestId && this.harvest?.weightInGrams
    return weight ? ok(weight) : err(new errors.BarrelHarvestWasNotWeighed(this.id))
  }

  /**
   * The range comes from the barrel type, and without a volume the answer is that of a full
   * barrel. The general range error is replaced by one that names this barrel.
   */
  ensureHarvestVolumeIsInRange(volumeInLiters?: number): Result<number> {
    return ensureBarrelTypeVolumeIsInRange(this.barrelType, volumeInLiters).mapErr(
      ({ value, max }) => new errors.BarrelHarvestVolumeOutOfRange(this.id, value, max),
    )
  }

  ensureIsNotDamaged(): Result<void> {
    return this.damageStatus ? err(new errors.BarrelIsDamaged(this.id, this.damageStatus)) : ok()
  }

  ensureIsEscalated(): Result<BarrelHarvestEscalation> {
    return ensureThat(this.harvest?.escalationStatus, errors.BarrelHarvestIsNotEscalated, [this.id])
  }

  ensureIsNotEscalated(): Result<void> {
    const escalation = this.harvest?.escalationStatus
    return escalation ? err(new errors.BarrelHarvestIsEscalated(this.id, escalation)) : ok()
  }

  /**
   * A recorded quality is not enough while the harvest is escalated. andThrough adds that last
   * check and still returns the quality.
   */
  ensureQualityControlPassed(): Result<BarrelHarvestQuality> {
    return this.ensureHasHarvest()
      .andThen(({ quality }) => ensureThat(quality, errors.BarrelHarvestQualityControlRequired, [this.id]))
      .andThrough(() => this.ensureIsNotEscalated())
  }

  /**
   * A barrel without harvest is an error here too, since there is nothing to control.
   */
  ensureQualityControlNeeded(): Result<void> {
    return this.ensureHasHarvest().andThen(({ quality }) =>
      quality ? err(new errors.BarrelHarvestQualityControlAlreadyDone(this.id)) : ok(),
    )
  }

  ensureWasPickedUp(): Result<BarrelLocation> {
    return ensureThat(this.pickedUpFrom, errors.BarrelWasNotPickedUp, [this.id])
  }

  /**
   * Keeps two failures apart: no pickup on record, and a pickup from somewhere other than a
   * facility.
   */
  ensureWasPickedUpFromFacility(): Result<BarrelLocation> {
    return this.ensureWasPickedUp().andThen(from =>
      BarrelLocation.is(BARREL_LOCATION_TYPE_FACILITY, from)
        ? ok(from)
        : err(new errors.BarrelWasNotPickedUpFromFacility(this.id)),
    )
  }

  ensureWasPickedUpFromFarmer(): Result<BarrelLocation> {
    return this.ensureWasPickedUp().andThen(from =>
      BarrelLocation.is(BARREL_LOCATION_TYPE_FARMER, from)
        ? ok(from)
        : err(new errors.BarrelWasNotPickedUpFromFarmer(this.id)),
    )
  }
}

/**
 * Used as a default parameter, it is evaluated on each call that gives no time. It may stand below
 * the class because it is first needed when such a method runs, not while the class is defined.
 */
const currentDateTime = () => entityManager().eventContextProvider.getCurrentDateTime()
