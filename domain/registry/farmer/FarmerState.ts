/*
 * Holds a farmer's data and answers, as Results, whether an event may happen to it. The ensure
 * methods are small checks that the event table combines before it applies a change; they build on
 * each other, from phone and payment checks up to activation and then contract signing. Status,
 * contact and payment data are shared by these checks, so a change to phone number or payment
 * method has to be followed by deactivateOnActiveConditionsMismatch, or an active farmer could
 * stay active without meeting the conditions.
 */
import {
  type CDateTime,
  combine,
  DomainError,
  Entity,
  ensureThat,
  ok,
  type PhoneNumber,
  type RegionId,
  Result,
  RFID_TAG_STATUS_PENDING,
  type RfidTagStatus,
} from '@/domain/kernel'
import type { FileId } from '../file/vocabulary'
import { CannotActivateFarmer, FarmerCannotSignContract, FarmerIsNotOnboarded, FarmerTypeMismatch } from './errors'
import type { FullName } from './FullName'
import type { NationalId } from './NationalId'
import type { FarmerPaymentMethod } from './paymentMethod'
import {
  FARMER_STATUS_ACTIVE,
  FARMER_STATUS_BLOCKED,
  FARMER_STATUS_INACTIVE,
  FARMER_STATUS_PENDING,
  FARMER_TYPE_FARMER,
  type FarmerGender,
  type FarmerId,
  type FarmerStatus,
  type FarmerType,
} from './vocabulary'

/** What is known of a farmer, and the rules that it decides. */
export abstract class FarmerState extends Entity {
  // A farmer that is loaded or created always has these.
  type!: FarmerType
  regionId!: RegionId
  name!: FullName
  phoneNumber!: PhoneNumber

  status: FarmerStatus = FARMER_STATUS_PENDING
  rfidTagStatus: RfidTagStatus = RFID_TAG_STATUS_PENDING
  notes = ''
  /** The grower that a representative acts for. */
  representativeOfFarmerId?: FarmerId = undefined
  gender?: FarmerGender = undefined
  nationalId?: NationalId = undefined
  birthDate?: CDateTime = undefined
  photoId?: FileId = undefined
  /**
   * Stays undefined for a representative, since paymentMethod() refuses that type.
   */
  paymentMethod?: FarmerPaymentMethod = undefined

  /** Never cleared: once onboarded, a farmer does not become pending again. */
  onboardedAt?: CDateTime = undefined
  contractSignedAt?: CDateTime = undefined
  /**
   * Set by a block as well as by a deactivation, so it alone does not tell which of the two
   * happened.
   */
  deactivatedAt?: CDateTime = undefined
  deactivationReason?: string = undefined
  blockReason?: string = undefined

  isOnboarded(): boolean {
    return this.onboardedAt !== undefined
  }

  setRfidTagStatus(status: RfidTagStatus): void {
    this.rfidTagStatus = status
  }

  /**
   * Passes when the current status is one of those given; with no arguments it fails.
   */
  ensureStatusIs(...statuses: FarmerStatus[]): Result<true> {
    return ensureThat(statuses.includes(this.status), DomainError, [`Unexpected farmer status: ${this.status}`])
  }

  ensureTypeIs(type: FarmerType): Result<true> {
    return ensureThat(this.type === type, () => new FarmerTypeMismatch(this.getFullId(), type, this.type))
  }

  ensureIsOnboarded(): Result<true> {
    return ensureThat(this.isOnboarded(), () => new FarmerIsNotOnboarded(this.getFullId()))
  }

  ensureIsNotBlocked(): Result<true> {
    return ensureThat(this.status !== FARMER_STATUS_BLOCKED, DomainError, ['Farmer is blocked'])
  }

  ensureRfidTagStatusIn(statuses: readonly RfidTagStatus[]): Result<true> {
    const message = `Unexpected RFID tag status: ${this.rfidTagStatus}`
    return ensureThat(statuses.includes(this.rfidTagStatus), DomainError, [message])
  }

  /**
   * The confirmation belongs to the PhoneNumber value, so replacing the number replaces its
   * confirmation too.
   */
  ensurePhoneNumberIsConfirmed(): Result<true> {
    const isConfirmed = this.phoneNumber.isConfirmed()
    return ensureThat(isConfirmed, () => new DomainError('Phone number is not confirmed', this.getFullId()))
  }

  ensurePaymentMethodIsConfigured(): Result<FarmerPaymentMethod> {
    return ensureThat(this.paymentMethod, () => new DomainError('Payment method is not configured', this.getFullId()))
  }

  /**
   * Stops at the first gap: without a method the error is "not configured", and confirmedAt is
   * looked at only when a method exists. It reads the method's own confirmedAt, not the
   * confirmation of the number in its credentials.
   */
  ensurePaymentMethodIsValidated(): Result<CDateTime> {
    return this.ensurePaymentMethodIsConfigured().andThen(({ method, confirmedAt }) =>
      ensureThat(
        confirmedAt,
        () => new DomainError('Payment method is not confirmed', { ...this.getFullId(), method }),
      ),
    )
  }

  /** A grower must be reachable and payable; a representative may always be active. */
  ensureCanActivate(): Result<void, CannotActivateFarmer> {
    if (this.type !== FARMER_TYPE_FARMER) return ok()
    // Collects both failures instead of stopping at the first. A grower with an unconfirmed phone
    // and no payment method gets two reasons: "Phone number is not confirmed" and "Payment method
    // is not configured".
    return Result.combineWithAllErrors<unknown, Error>([
      this.ensurePhoneNumberIsConfirmed(),
      this.ensurePaymentMethodIsValidated(),
    ])
      .map(() => undefined)
      .mapErr(
        errors =>
          new CannotActivateFarmer(
            errors.map(error => error.message),
            this.getFullId(),
          ),
      )
  }

  canBeActive(): boolean {
    return this.ensureCanActivate().isOk()
  }

  /** Tells whether it had to deactivate the farmer. Part of other events' effects, so replaying them gives the same. */
  deactivateOnActiveConditionsMismatch(time: CDateTime): boolean {
    const conditions = this.ensureCanActivate()
    // Pending, inactive and blocked farmers are left as they are, whatever the conditions say.
    // After this line the conditions are known to have failed, which is what makes
    // conditions.error readable below.
    if (this.status !== FARMER_STATUS_ACTIVE || conditions.isOk()) return false
    this.deactivateAt(time, conditions.error.reasons.join('; '))
    return true
  }

  deactivateAt(time: CDateTime, reason: string): void {
    this.status = FARMER_STATUS_INACTIVE
    this.deactivatedAt = time
    this.deactivationReason = reason
  }

  /**
   * Works the status out anew, because the one held before the block is not kept. An onboarded
   * grower whose payment method is unconfirmed comes back inactive; one never onboarded comes back
   * pending even if it meets the conditions.
   */
  statusWhenUnblocked(): FarmerStatus {
    if (!this.isOnboarded()) return FARMER_STATUS_PENDING
    return this.canBeActive() ? FARMER_STATUS_ACTIVE : FARMER_STATUS_INACTIVE
  }

  /**
   * The type check is needed besides ensureCanActivate, which lets a representative through. A
   * second signature is refused, so the first contractSignedAt stays.
   */
  ensureCanSignContract(): Result<void, FarmerCannotSignContract> {
    return combine(
      this.ensureCanActivate(),
      this.ensureTypeIs(FARMER_TYPE_FARMER),
      this.ensureIsOnboarded(),
      ensureThat(!this.contractSignedAt, DomainError, ['Contract is already signed']),
    )
      .map(() => undefined)
      .mapErr(({ message }) => new FarmerCannotSignContract(this.getFullId(), message))
  }
}
