/*
 * Models a drying table whose surface is divided into sections, one for each batch. The commands
 * do not change fields themselves: they record an event with its payload, and the fields follow
 * from the events. The ensure methods state the rules for fitting, shrinking and status, and
 * return a Result instead of throwing. They all rest on the sections held in busySections, whose
 * fractions are added up to find what is free.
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
  ensureThat,
  err,
  ok,
  type Result,
  type ResultAsync,
  type RfidTagStatus,
} from '@/domain/kernel'
import {
  DryingTableBatchIdMismatch,
  DryingTableCannotFitSection,
  DryingTableCannotShrinkSection,
  DryingTableStatusMismatch,
} from './errors'
import { dryingTableEvents } from './events'
import type * as payloads from './payloads'
import {
  type DryingTableSectionSizeType,
  DryingTableSectionSizeTypes,
  dryingTableSectionSize,
  getDryingTableMinSectionSize,
} from './sectionSizes'
import {
  DRYING_TABLE_STATUS_AVAILABLE,
  DRYING_TABLE_STATUS_PARTIALLY_AVAILABLE,
  type DryingTableId,
  type DryingTableStatus,
} from './vocabulary'

/**
 * Takes the input side of a schema, so callers pass what the schema accepts before parsing.
 */
type PayloadOf<Schema extends keyof typeof payloads> = z.input<(typeof payloads)[Schema]>

/** The part of a table on which one batch dries. */
export interface DryingTableSection {
  /**
   * A named fraction such as '1/2'. Calculations go through dryingTableSectionSize, which turns
   * the name into a number.
   */
  sizeType: DryingTableSectionSizeType
  batchId: EntityId
}

// The created event sets such a field before anybody else sees the table.
const fromRegistration = undefined as never

/** A table in a greenhouse, shared by the batches that dry on it. */
export class DryingTable extends Entity {
  labelNumber: string = fromRegistration
  greenhouseNumber: number = fromRegistration
  status: DryingTableStatus = fromRegistration
  statusChangedAt: CDateTime = fromRegistration
  rfidTagStatus: RfidTagStatus = fromRegistration
  notes: string = fromRegistration
  /** One for each batch, in the order in which they came. */
  busySections: readonly DryingTableSection[] = []

  override get _events() {
    return dryingTableEvents
  }

  static register(
    id: DryingTableId,
    payload: PayloadOf<'DryingTableRegisteredSchema'>,
    context?: EventContext,
  ): ResultAsync<[DryingTable, EntityEvent]> {
    // The label is checked first, so a conflict ends here and no table is created.
    return DryingTable.ensureDryingTableLabelNumberIsAvailable(payload.labelNumber, context).andThen(() =>
      this.createWith(id, 'DryingTableRegistered', payload, context),
    )
  }

  static ensureDryingTableLabelNumberIsAvailable(labelNumber: string, context?: EventContext): ResultAsync<void> {
    const conflict = `DryingTable label number ${labelNumber} is already in use`
    return ensureNoneHas(DryingTable, { labelNumber }, conflict, context)
  }

  /**
   * A batch that is already on the table gets no second section; its existing one grows, so 1/4
   * and another 1/4 become 1/2.
   */
  fillWith(payload: PayloadOf<'DryingTableFilledSchema'>, context?: EventContext) {
    return this.recordThat('DryingTableFilled', payload, context)
  }

  shrinkSection(payload: PayloadOf<'DryingTableSectionSizeChangedSchema'>, context?: EventContext) {
    return this.recordThat('DryingTableSectionSizeChanged', payload, context)
  }

  /**
   * Removes the section of the given batch only; the others keep their order. It is refused when
   * the table does not hold that batch.
   */
  free(payload: PayloadOf<'DryingTableFreedSchema'>, context?: EventContext) {
    return this.recordThat('DryingTableFreed', payload, context)
  }

  enable(payload: PayloadOf<'DryingTableEnabledSchema'> = {}, context?: EventContext) {
    return this.recordThat('DryingTableEnabled', payload, context)
  }

  /**
   * The payload may be left out, and the notes that the table already has then stay.
   */
  disable(payload: PayloadOf<'DryingTableDisabledSchema'> = {}, context?: EventContext) {
    return this.recordThat('DryingTableDisabled', payload, context)
  }

  updateNotes(payload: PayloadOf<'DryingTableNoteUpdatedSchema'> = {}, context?: EventContext) {
    return this.recordThat('DryingTableNotesUpdated', payload, context)
  }

  markRfidTagWritten(context?: EventContext) {
    return this.recordThat('DryingTableRfidTagWritten', {}, context)
  }

  markRfidTagDamaged(context?: EventContext) {
    return this.recordThat('DryingTableRfidTagDamaged', {}, context)
  }

  changeLabelNumber(payload: PayloadOf<'DryingTableLabelChangedSchema'>, context?: EventContext) {
    // As in register, a label that is in use stops the change before an event is recorded.
    return DryingTable.ensureDryingTableLabelNumberIsAvailable(payload.labelNumber, context).andThen(() =>
      this.recordThat('DryingTableLabelChanged', payload, context),
    )
  }

  delete(context?: EventContext) {
    return this.recordThat('DryingTableDeleted', {}, context)
  }

  getBusySize(): number {
    // Can exceed 1, because a section that grows may be rounded up to Full: beside a section of
    // 1/2 the sum is then 1.5. An empty table gives 0.
    return this.busySections.reduce((size, { sizeType }) => size + dryingTableSectionSize(sizeType), 0)
  }

  /** A rest on which no section fits counts as nothing. */
  getFreeSize(): number {
    const size = 1 - this.getBusySize()
    // Also turns a negative rest of an overfull table into 0. With 2/3 and 1/4 taken, a twelfth is
    // left, which is below the smallest size, so the result is 0 as well.
    return size < getDryingTableMinSectionSize() ? 0 : size
  }

  /** The largest first. */
  getAvailableSizeTypes(): DryingTableSectionSizeType[] {
    const freeSize = this.getFreeSize()
    // The doubles are compared without a tolerance. With 5/6 taken, the rest is a little less than
    // 1/6, so 1/8 is the largest size offered. The filter keeps the order of the list, and callers
    // rely on that to take the first as the largest.
    return DryingTableSectionSizeTypes.filter(type => dryingTableSectionSize(type) <= freeSize)
  }

  canFit(sizeType: DryingTableSectionSizeType): boolean {
    // Looks the name up in the list of known sizes instead of comparing numbers, so an unknown
    // name never fits.
    return this.getAvailableSizeTypes().includes(sizeType)
  }

  findSectionByBatchId(batchId: EntityId): DryingTableSection | undefined {
    // One match is enough, since a batch has at most one section on a table.
    return this.busySections.find(section => section.batchId === batchId)
  }

  ensureIsAvailableForBatch(sizeType: DryingTableSectionSizeType): Result<unknown> {
    // The size alone is not enough: a table that is out of service and empty has its whole surface
    // free, so only the status keeps batches off it.
    return combine(
      this.ensureStatusIs(DRYING_TABLE_STATUS_AVAILABLE, DRYING_TABLE_STATUS_PARTIALLY_AVAILABLE),
      ensureThat(this.canFit(sizeType), DryingTableCannotFitSection, [this.id, sizeType]),
    )
  }

  ensureContainsBatch(batchId: EntityId): Result<DryingTableSection> {
    // Passes the section on when there is one, so callers need not handle undefined themselves.
    return ensureThat(this.findSectionByBatchId(batchId), DryingTableBatchIdMismatch, [this.id, batchId])
  }

  /** A section only ever becomes smaller. */
  ensureCanChangeSectionSize(batchId: EntityId, sizeType: DryingTableSectionSizeType): Result<DryingTableSection> {
    return this.ensureContainsBatch(batchId).andThen(section => {
      const currentSize = dryingTableSectionSize(section.sizeType)
      // The comparison is strict, so from 1/2 the size 1/3 is allowed, but 1/2 and 3/4 are not. An
      // unknown size is not in the list and is refused too.
      const smaller = DryingTableSectionSizeTypes.filter(type => dryingTableSectionSize(type) < currentSize)
      if (smaller.includes(sizeType)) return ok(section)
      return err(new DryingTableCannotShrinkSection(this.id, section.sizeType, sizeType))
    })
  }

  ensureStatusIs(...statuses: DryingTableStatus[]): Result<void> {
    // The error carries all the accepted statuses as well as the actual one, so the message can
    // name both.
    return statuses.includes(this.status) ? ok() : err(new DryingTableStatusMismatch(this.id, statuses, this.status))
  }

  ensureRfidTagStatusIn(statuses: readonly RfidTagStatus[]): Result<RfidTagStatus> {
    return ensure(this.rfidTagStatus, statuses, DomainError, `Unexpected RFID tag status: ${this.rfidTagStatus}`)
  }

  /**
   * Ties each event to the method that records it, once, when the class is loaded. The methods are
   * named by strings, so a renamed method needs its entry changed too, and a new command needs an
   * entry of its own.
   */
  static {
    DryingTable.Command('DryingTableRegistered', 'register')
    DryingTable.Command('DryingTableFilled', 'fillWith')
    DryingTable.Command('DryingTableSectionSizeChanged', 'shrinkSection')
    DryingTable.Command('DryingTableFreed', 'free')
    DryingTable.Command('DryingTableEnabled', 'enable')
    DryingTable.Command('DryingTableDisabled', 'disable')
    DryingTable.Command('DryingTableNotesUpdated', 'updateNotes')
    DryingTable.Command('DryingTableRfidTagWritten', 'markRfidTagWritten')
    DryingTable.Command('DryingTableRfidTagDamaged', 'markRfidTagDamaged')
    DryingTable.Command('DryingTableLabelChanged', 'changeLabelNumber')
    DryingTable.Command('DryingTableDeleted', 'delete')
  }
}
