/*
 * Holds the fields of a jute bag and answers questions from them alone, without loading shares or
 * other entities. The `is` and `has` methods give a boolean. The `ensure` methods give a Result
 * instead of throwing, and their errors carry the bag ID, so callers can chain them before
 * recording an event. The `ensureCan` methods put several such rules together for one step.
 */
import {
  type CDateTime,
  combine,
  Entity,
  type EntityId,
  err,
  type FarmHarvestGrade,
  ifDefined,
  ok,
  type Result,
  type UserId,
} from '@/domain/kernel'
import * as errors from './errors'
import type { JuteBagType } from './juteBagType'
import {
  JUTE_BAG_CONTENTS_STATUS_EMPTY,
  JUTE_BAG_CONTENTS_STATUS_PARTIALLY_FILLED,
  JUTE_BAG_STATUS_ADDED_TO_SHIPMENT,
  JUTE_BAG_STATUS_BAGGING,
  JUTE_BAG_STATUS_SEALED,
  type JuteBagContentsStatus,
  type JuteBagStatus,
} from './vocabulary'

// The created event sets such a field before anybody else sees the bag.
const fromRegistration = undefined as never

/** What is known about a jute bag, and the questions that rules and screens ask about it. None of them changes it. */
export abstract class JuteBagState extends Entity {
  /**
   * Undefined at run time until the created event is applied. The type `never` fits every field,
   * so the compiler does not warn about reading one too early.
   */
  juteBagType: JuteBagType = fromRegistration
  labelNumber: string = fromRegistration

  /** Whose shares are in the bag, in the order in which they came. */
  batchIds: readonly EntityId[] = []
  /** That of every share; absent while the bag is empty. */
  grade?: FarmHarvestGrade = undefined
  contentsStatus: JuteBagContentsStatus = fromRegistration

  status: JuteBagStatus = fromRegistration
  statusChangedAt: CDateTime = fromRegistration
  statusChangedBy: UserId = fromRegistration
  /** Fixed by the seal. */
  totalWeightInGrams?: number = undefined

  storageId?: EntityId = undefined
  /** Stays when the bag is shipped. */
  shipmentId?: EntityId = undefined

  isDamaged = false
  // The last report stays when the damage is fixed.
  damagedAt?: CDateTime = undefined
  damagedReportedBy?: UserId = undefined
  damageDescription?: string = undefined

  override get _standing() {
    return ['status', 'batchIds', 'shipmentId']
  }

  /**
   * Goes by the list of batches, not by the shares. A sealed bag can still name a batch whose
   * share has been taken out, until `unseal` removes it.
   */
  hasHarvestFromBatch(batchId: EntityId): boolean {
    return this.batchIds.includes(batchId)
  }

  /**
   * Exactly this status: a bag that has been added to a shipment is no longer 'sealed' here.
   */
  isSealed(): boolean {
    return this.status === JUTE_BAG_STATUS_SEALED
  }

  ensureIsSealed(): Result<void> {
    return this.isSealed() ? ok() : err(new errors.JuteBagNotSealed(this.id))
  }

  /**
   * One match is enough. With no status given it fails, as nothing can match.
   */
  ensureStatusIs(...statuses: JuteBagStatus[]): Result<void> {
    return statuses.includes(this.status) ? ok() : err(new errors.JuteBagStatusMismatch(this.id, statuses, this.status))
  }

  ensureContentsStatusIs(...statuses: JuteBagContentsStatus[]): Result<void> {
    if (statuses.includes(this.contentsStatus)) return ok()
    return err(new errors.JuteBagContentsStatusMismatch(this.id, statuses, this.contentsStatus))
  }

  /**
   * Counts batches, not grams, so a bag with one unweighed share has contents.
   */
  ensureHasContents(): Result<void> {
    return this.batchIds.length > 0 ? ok() : err(new errors.JuteBagIsEmpty(this.id))
  }

  ensureContainsBatch(batchId: EntityId): Result<void> {
    return this.hasHarvestFromBatch(batchId) ? ok() : err(new errors.JuteBagContentsNotFound(this.id, batchId))
  }

  /**
   * Compares strictly, so an empty bag, which has no grade, fails for any real grade and passes
   * only for undefined.
   */
  ensureGradeIs(grade: FarmHarvestGrade | undefined): Result<void> {
    return this.grade === grade ? ok() : err(new errors.JuteBagHarvestGradeMismatch(this.id, this.grade, grade))
  }

  ensureIsNotDamaged(): Result<void> {
    return this.isDamaged ? err(new errors.JuteBagDamaged(this.id)) : ok()
  }

  ensureIsDamaged(): Result<void> {
    return this.isDamaged ? ok() : err(new errors.JuteBagNotDamaged(this.id))
  }

  /**
   * A bag in no shipment fails too, with undefined as the actual ID.
   */
  ensureShipmentIdIs(shipmentId: EntityId): Result<void> {
    if (this.shipmentId === shipmentId) return ok()
    return err(new errors.JuteBagShipmentMismatch(this.id, shipmentId, this.shipmentId))
  }

  /**
   * An empty bag has no grade yet and takes either one, hence the `ifDefined`; a premium bag
   * refuses a domestic share. Whether the shares are weighed is not asked here, because that needs
   * them loaded: `registerAndAddHarvest` does it afterwards.
   */
  ensureCanAddContents(grade: FarmHarvestGrade, batchId: EntityId): Result<unknown> {
    return combine(
      this.ensureStatusIs(JUTE_BAG_STATUS_BAGGING),
      this.ensureContentsStatusIs(JUTE_BAG_CONTENTS_STATUS_EMPTY, JUTE_BAG_CONTENTS_STATUS_PARTIALLY_FILLED),
      ifDefined(this.grade, () => this.ensureGradeIs(grade)),
      this.hasHarvestFromBatch(batchId) ? err(new errors.JuteBagContentsDuplicate(this.id, batchId)) : ok(),
    )
  }

  /**
   * The grade is that of the shipment. Here it is compared without `ifDefined`, so a bag without a
   * grade is refused.
   */
  ensureCanBeAddedToShipment(grade: FarmHarvestGrade): Result<unknown> {
    return combine(
      this.shipmentId ? err(new errors.JuteBagAlreadyAddedToShipment(this.id)) : ok(),
      this.ensureStatusIs(JUTE_BAG_STATUS_SEALED),
      this.ensureGradeIs(grade),
      this.ensureIsNotDamaged(),
    )
  }

  /**
   * The ID must match as well as the status, since the status alone does not say which shipment
   * holds the bag.
   */
  ensureCanBeShipped(shipmentId: EntityId, grade: FarmHarvestGrade): Result<unknown> {
    return combine(
      this.ensureStatusIs(JUTE_BAG_STATUS_ADDED_TO_SHIPMENT),
      this.ensureIsNotDamaged(),
      this.ensureShipmentIdIs(shipmentId),
      this.ensureGradeIs(grade),
    )
  }
}
