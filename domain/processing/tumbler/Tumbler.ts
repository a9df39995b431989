/*
 * Models a tumbler whose state changes through recorded events. A command method hands its payload
 * to recordThat, or to createWith for a new tumbler; the event table in events.ts says who may do
 * it, what the payload must look like, which rules apply and how the fields change. Those rules in
 * turn call ensure methods below, which only read the state and return a Result. Label uniqueness
 * is the exception: it needs a look at other tumblers, so register and changeLabelNumber check it
 * before recording.
 */
import type { z } from 'zod'
import {
  type CDateTime,
  combine,
  DomainError,
  Entity,
  type EntityEvent,
  type EntityId,
  type EventContext,
  ensure,
  ensureNoneHas,
  err,
  ok,
  type Result,
  type ResultAsync,
  type RfidTagStatus,
} from '@/domain/kernel'
import { TumblerBatchIdMismatch, TumblerContainsBatch, TumblerStatusMismatch } from './errors'
import { tumblerEvents } from './events'
import type * as payloads from './payloads'
import { TUMBLER_STATUS_AVAILABLE, type TumblerId, type TumblerStatus } from './vocabulary'

/**
 * Looks up a schema by name and takes its input type, which is what a caller may pass before
 * parsing. The import is for types alone, so this module loads no schemas through it.
 */
type PayloadOf<Schema extends keyof typeof payloads> = z.input<(typeof payloads)[Schema]>

// The created event sets such a field before anybody else sees the tumbler.
const fromRegistration = undefined as never

/** A numbered vessel in which one batch at a time ferments. */
export class Tumbler extends Entity {
  labelNumber: string = fromRegistration
  volumeInLitres: number = fromRegistration
  rfidTagStatus: RfidTagStatus = fromRegistration
  notes: string = fromRegistration
  /**
   * Changes along with statusChangedAt, through changeStatus in the event table.
   */
  status: TumblerStatus = fromRegistration
  statusChangedAt: CDateTime = fromRegistration
  /** Present exactly while the tumbler is busy. */
  batchId?: EntityId = undefined

  override get _events() {
    return tumblerEvents
  }

  override get _standing() {
    return ['status', 'batchId']
  }

  static register(
    id: TumblerId,
    payload: PayloadOf<'TumblerRegisteredSchema'>,
    context?: EventContext,
  ): ResultAsync<[Tumbler, EntityEvent]> {
    // Runs before the payload is parsed, so labelNumber may still be malformed here; the schema
    // refuses it later, in createWith.
    return Tumbler.ensureTumblerLabelNumberIsAvailable(payload.labelNumber, context).andThen(() =>
      this.createWith(id, 'TumblerRegistered', payload, context),
    )
  }

  /**
   * Compares within the facility of the context. A tumbler's own number counts as taken too.
   */
  static ensureTumblerLabelNumberIsAvailable(labelNumber: string, context?: EventContext): ResultAsync<void> {
    const conflict = `Tumbler label number ${labelNumber} is already in use`
    return ensureNoneHas(Tumbler, { labelNumber }, conflict, context)
  }

  fillWith(payload: PayloadOf<'TumblerFilledSchema'>, context?: EventContext) {
    return this.recordThat('TumblerFilled', payload, context)
  }

  free(payload: PayloadOf<'TumblerFreedSchema'>, context?: EventContext) {
    return this.recordThat('TumblerFreed', payload, context)
  }

  enable(payload: PayloadOf<'TumblerEnabledSchema'> = {}, context?: EventContext) {
    return this.recordThat('TumblerEnabled', payload, context)
  }

  disable(payload: PayloadOf<'TumblerDisabledSchema'> = {}, context?: EventContext) {
    return this.recordThat('TumblerDisabled', payload, context)
  }

  /**
   * Without notes the text is cleared, while enable and disable without notes leave it alone.
   */
  updateNotes(payload: PayloadOf<'TumblerNoteUpdatedSchema'> = {}, context?: EventContext) {
    return this.recordThat('TumblerNotesUpdated', payload, context)
  }

  markRfidTagWritten(context?: EventContext) {
    return this.recordThat('TumblerRfidTagWritten', {}, context)
  }

  markRfidTagDamaged(context?: EventContext) {
    return this.recordThat('TumblerRfidTagDamaged', {}, context)
  }

  changeLabelNumber(payload: PayloadOf<'TumblerLabelChangedSchema'>, context?: EventContext) {
    return Tumbler.ensureTumblerLabelNumberIsAvailable(payload.labelNumber, context).andThen(() =>
      this.recordThat('TumblerLabelChanged', payload, context),
    )
  }

  delete(context?: EventContext) {
    return this.recordThat('TumblerDeleted', {}, context)
  }

  ensureIsReadyForBatch(): Result<unknown> {
    return combine(this.ensureStatusIs(TUMBLER_STATUS_AVAILABLE), this.ensureHasNoBatch())
  }

  /**
   * Passes when the current status is among those given; with none given it fails.
   */
  ensureStatusIs(...statuses: TumblerStatus[]): Result<void> {
    return statuses.includes(this.status) ? ok() : err(new TumblerStatusMismatch(this.id, statuses, this.status))
  }

  ensureHasNoBatch(): Result<void> {
    return this.batchId ? err(new TumblerContainsBatch(this.id)) : ok()
  }

  /**
   * An empty tumbler fails as well, since its batchId is undefined.
   */
  ensureHasBatch(batchId: EntityId): Result<void> {
    return this.batchId === batchId ? ok() : err(new TumblerBatchIdMismatch(this.id, batchId, this.batchId))
  }

  ensureRfidTagStatusIn(statuses: readonly RfidTagStatus[]): Result<RfidTagStatus> {
    return ensure(this.rfidTagStatus, statuses, DomainError, `Unexpected RFID tag status: ${this.rfidTagStatus}`)
  }

  /**
   * Ties each event of the table to the method that records it. The method is named by a string,
   * so renaming one means changing it here too.
   */
  static {
    Tumbler.Command('TumblerRegistered', 'register')
    Tumbler.Command('TumblerFilled', 'fillWith')
    Tumbler.Command('TumblerFreed', 'free')
    Tumbler.Command('TumblerEnabled', 'enable')
    Tumbler.Command('TumblerDisabled', 'disable')
    Tumbler.Command('TumblerNotesUpdated', 'updateNotes')
    Tumbler.Command('TumblerRfidTagWritten', 'markRfidTagWritten')
    Tumbler.Command('TumblerRfidTagDamaged', 'markRfidTagDamaged')
    Tumbler.Command('TumblerLabelChanged', 'changeLabelNumber')
    Tumbler.Command('TumblerDeleted', 'delete')
  }
}
