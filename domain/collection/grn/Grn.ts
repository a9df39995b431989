/*
 * Holds the state of a goods received note and the commands that change it. Commands do not write
 * fields themselves: they record an event, and the rules in `grnEvents` check it and apply it to
 * the note. Signing is the one command here that also changes other entities, so the note and its
 * harvests are recorded together. A payment then goes from unpaid to pending and on to success or
 * failed, and a failed one may be begun again. The note keeps no list of its harvests; they are
 * found by its id and cached.
 */
import { z } from 'zod'
import {
  asyncResult,
  type CDateTime,
  Entity,
  type EntityEvent,
  type EntityEventMetadata,
  type EntityId,
  type EventContext,
  err,
  fullEntityContextOverrides,
  inDryRunOf,
  loadRelated,
  type Money,
  ok,
  type QueryOpts,
  type Result,
  type ResultAsync,
  recordTogether,
  type UserId,
  ZodEntityId,
} from '@/domain/kernel'
import { FarmHarvestCollection, FarmHarvestGrnCollection } from '../farm-harvest/FarmHarvestCollection'
import { GrnPaymentStatusMismatch } from './errors'
import { grnEvents } from './events'
import { type GrnId, humanReadableGrnId } from './ids'
import {
  type GrnPaymentFailedSchema,
  type GrnPaymentInitiatedSchema,
  type GrnPaymentSucceededSchema,
  GrnSignedSchema,
} from './payloads'
import {
  GRN_PAYMENT_STATUS_UNPAID,
  type GrnPaymentMethodStatus,
  GrnPaymentMethodStatuses,
  type GrnPaymentStatus,
} from './vocabulary'

type PaymentMethod = z.input<typeof GrnPaymentInitiatedSchema>['paymentMethod']

/**
 * One attempt at paying. A later attempt replaces the whole object, so a failed one does not stay
 * beside it.
 */
interface GrnPayment {
  method: PaymentMethod['method']
  credentials: Omit<PaymentMethod, 'method'>
  status: GrnPaymentMethodStatus
  statusUpdatedAt: CDateTime
  statusUpdatedBy: UserId
  statusDescription?: string
}

type GrnSigned = z.input<typeof GrnSignedSchema>
/**
 * The farmer is left out because `sign` takes it from the harvests.
 */
export type GrnSigningData = Omit<GrnSigned, 'farmerId'>

// The signing sets such a field before anybody else sees the note.
const fromSigning = undefined as never

/** The farmer's word that the company took the harvests over at a price: with a signature, or formed by hand. */
export class Grn extends Entity {
  farmerId: EntityId = fromSigning
  farmerRepresentativeId?: EntityId = undefined
  /** In the currency of the note's facility. */
  pricePerDryKg: Money = fromSigning
  /** A picture as Base64 text. */
  signature?: string = undefined
  /**
   * Kept as text, so leading zeros survive. A signed note has either this or a signature, not
   * both.
   */
  manualNumber?: string = undefined
  signedAt: CDateTime = fromSigning
  /**
   * Turns true only when a pending payment succeeds; a failed payment leaves it alone.
   */
  isPaid = false
  /** The payment begun last. */
  payment?: GrnPayment = undefined

  /**
   * Filled by `loadFarmHarvests` and shared by later calls until it is reset.
   */
  _farmHarvests?: FarmHarvestCollection = undefined

  override get _events() {
    return grnEvents
  }

  /** Records the note, and on each harvest that it is covered. Harvests of another farmer are the caller's mistake. */
  static sign(
    id: GrnId,
    harvests: FarmHarvestGrnCollection,
    data: GrnSigningData,
    context?: EventContext,
  ): ResultAsync<[Grn, EntityEvent]> {
    // Recorded as one unit: if a harvest refuses, the note is not kept either, and the other way
    // round.
    return recordTogether(on =>
      asyncResult(async () => {
        const isNotEmpty = harvests.ensureIsNotEmpty()
        if (isNotEmpty.isErr()) return err(isNotEmpty.error)
        // `farmerId` comes after the spread so that the farmer of the harvests wins over one in
        // `data`, which `signByFarmHarvestIds` passes along.
        const payload = { ...data, farmerId: harvests.farmerId }
        // The result is not checked at once, because the harvests must still be asked: their
        // refusal takes precedence over the note's.
        const signed = await on(this).createWith<Grn, GrnSigned>(id, 'GrnSigned', payload, context)
        const covered = await on(harvests).eachAsync(harvest => harvest.onGrnSigned(id, context))
        // When both refuse, the harvest tells why.
        return covered.andThen(() => signed)
      }),
    )
  }

  /** Ids of unknown harvests and of other farmers' are left out. */
  static signByFarmHarvestIds(
    id: GrnId,
    farmHarvestIds: readonly EntityId[],
    data: GrnSigned,
    context?: EventContext,
  ): ResultAsync<[Grn, EntityEvent]> {
    // The arrow function keeps `this`, so the class on which the method was called also does the
    // signing.
    return new FarmHarvestGrnCollection(data.farmerId)
      .load(farmHarvestIds, fullEntityContextOverrides(context))
      .andThen(harvests => this.sign(id, harvests, data, context))
  }

  /**
   * Accepted while the note is unpaid or its last payment failed. A pending or successful payment
   * refuses it.
   */
  initiatePayment(payload: z.input<typeof GrnPaymentInitiatedSchema>, context?: EventContext) {
    return this.recordThat('GrnPaymentInitiated', payload, context)
  }

  markPaymentSucceeded(payload: z.input<typeof GrnPaymentSucceededSchema> = {}, context?: EventContext) {
    return this.recordThat('GrnPaymentSucceeded', payload, context)
  }

  markPaymentFailed(payload: z.input<typeof GrnPaymentFailedSchema> = {}, context?: EventContext) {
    return this.recordThat('GrnPaymentFailed', payload, context)
  }

  archive(context?: EventContext) {
    return this.recordThat('GrnArchived', {}, context)
  }

  getHumanReadableName(): string {
    return humanReadableGrnId(this.id)
  }

  /**
   * Signing turns an empty signature into `undefined` and demands exactly one of signature and
   * number, so no signature means a manual number.
   */
  isManualGrn(): boolean {
    return !this.signature
  }

  getPaymentStatus(): GrnPaymentStatus {
    return this.payment?.status ?? GRN_PAYMENT_STATUS_UNPAID
  }

  /**
   * Reports a mismatch as an error result and does not throw. With `['pending']` expected and no
   * payment begun, the actual status is `unpaid` and the error names both.
   */
  ensurePaymentStatus(expected: readonly GrnPaymentStatus[]): Result<void> {
    const actual = this.getPaymentStatus()
    return expected.includes(actual) ? ok() : err(new GrnPaymentStatusMismatch(this.id, expected, actual))
  }

  ensureHasPayment(): Result<GrnPayment> {
    if (this.payment) return ok(this.payment)
    return err(new GrnPaymentStatusMismatch(this.id, GrnPaymentMethodStatuses, GRN_PAYMENT_STATUS_UNPAID))
  }

  /** For the effects of the payment events only. */
  updatePaymentStatus(
    status: GrnPaymentMethodStatus,
    statusDescription: string | undefined,
    { occurredAt, initiatedBy }: EntityEventMetadata,
  ): Result<void> {
    const payment = this.ensureHasPayment()
    if (payment.isErr()) return err(payment.error)
    // Method and credentials carry over from the running payment. The description is replaced even
    // by `undefined`, so the text given at initiation does not outlive the status it belonged to.
    this.payment = {
      ...payment.value,
      status,
      statusDescription,
      statusUpdatedAt: occurredAt,
      statusUpdatedBy: initiatedBy,
    }
    return ok()
  }

  override preload(options?: QueryOpts): ResultAsync<this> {
    // `andThrough` still yields the note itself, but an error while loading the harvests fails the
    // preload.
    return super.preload(options).andThrough(() => this.loadFarmHarvests())
  }

  /** Queried once, until the cache is reset. */
  getFarmHarvests({ resetCache = false } = {}): ResultAsync<FarmHarvestCollection> {
    if (resetCache) this.resetFarmHarvestsCache()
    return this.loadFarmHarvests()
  }

  resetFarmHarvestsCache() {
    this._farmHarvests = undefined
  }

  loadFarmHarvests(options?: QueryOpts): ResultAsync<FarmHarvestCollection> {
    // The collection takes over the dry run of the note, so what is done to harvests reached
    // through a pretended note leaves no trace either.
    this._farmHarvests ??= inDryRunOf(this, new FarmHarvestCollection())
    return loadRelated(this, this._farmHarvests, { grnId: this.id }, options)
  }

  static {
    // Signing is registered through the method that takes ids, since its arguments can be
    // described by schemas, unlike a loaded collection.
    Grn.Command('GrnSigned', 'signByFarmHarvestIds', [z.array(ZodEntityId), GrnSignedSchema])
    Grn.Command('GrnPaymentInitiated', 'initiatePayment')
    Grn.Command('GrnPaymentSucceeded', 'markPaymentSucceeded')
    Grn.Command('GrnPaymentFailed', 'markPaymentFailed')
  }
}
