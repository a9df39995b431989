import type { z } from 'zod'
import {
  type CDateTime,
  combine,
  Entity,
  type EntityEvent,
  type EntityId,
  type EventContext,
  ensureThat,
  err,
  type FarmHarvestGrade,
  inDryRunOf,
  loadRelated,
  ok,
  type QueryOpts,
  type Result,
  type ResultAsync,
  recordTogether,
} from '@/domain/kernel'
import type { JuteBag } from '../jute-bag/JuteBag'
import { JuteBagCollection } from '../jute-bag/JuteBagCollection'
import { JUTE_BAG_STATUS_SHIPPED } from '../jute-bag/vocabulary'
import { ShipmentCannotBeArchived, ShipmentContentsChanged, ShipmentIsEmpty, ShipmentIsNotEmpty } from './errors'
import { shipmentEvents } from './events'
import type * as payloads from './payloads'
import {
  SHIPMENT_STATUS_CANCELLED,
  SHIPMENT_STATUS_PREPARING,
  SHIPMENT_STATUS_SHIPPED,
  type ShipmentId,
  type ShipmentStatus,
} from './vocabulary'

type PayloadOf<Schema extends keyof typeof payloads> = z.input<(typeof payloads)[Schema]>

interface JuteBagsTotals {
  count: number
  totalWeightInGrams: number
}

interface SeenContents {
  juteBagIds: readonly EntityId[]
  totalWeightInGrams: number
}

// The created event sets such a field before anybody else sees the shipment.
const fromRegistration = undefined as never

/** Sealed jute bags of one grade that leave the facility together. The bags know their shipment. */
export class Shipment extends Entity {
  title: string = fromRegistration
  notes: string = fromRegistration
  grade: FarmHarvestGrade = fromRegistration
  createdAt: CDateTime = fromRegistration
  status: ShipmentStatus = fromRegistration
  shippedAt?: CDateTime = undefined
  cancelledAt?: CDateTime = undefined

  _juteBags?: JuteBagCollection = undefined

  override get _events() {
    return shipmentEvents
  }

  override get _standing() {
    return ['status']
  }

  static register(
    id: ShipmentId,
    payload: PayloadOf<'ShipmentRegisteredSchema'>,
    context?: EventContext,
  ): ResultAsync<[Shipment, EntityEvent]> {
    return this.createWith(id, 'ShipmentRegistered', payload, context)
  }

  updateNotes(payload: PayloadOf<'ShipmentNotesUpdatedSchema'>, context?: EventContext) {
    return this.recordThat('ShipmentNotesUpdated', payload, context)
  }

  /** Leaves with every bag in it, or with none. */
  ship(payload: PayloadOf<'ShipmentShippedSchema'> = {}, context?: EventContext): ResultAsync<EntityEvent> {
    return recordTogether(on => {
      const shipment = on(this)
      return shipment
        .ensureCanShip()
        .andThen(juteBags =>
          shipment
            .markAsShipped(payload, context)
            .andThrough(() => juteBags.eachAsync(bag => bag.shipByShipmentId({ shipmentId: this.id }, context))),
        )
    })
  }

  /** The shipment alone, without its bags. */
  markAsShipped(payload: PayloadOf<'ShipmentShippedSchema'> = {}, context?: EventContext) {
    return this.recordThat('ShipmentShipped', payload, context)
  }

  cancel(payload: PayloadOf<'ShipmentCancelledSchema'> = {}, context?: EventContext): ResultAsync<EntityEvent> {
    return this.ensureIsEmpty().andThen(() => this.markAsCancelled(payload, context))
  }

  /** Without a look at its bags. */
  markAsCancelled(payload: PayloadOf<'ShipmentCancelledSchema'> = {}, context?: EventContext) {
    return this.recordThat('ShipmentCancelled', payload, context)
  }

  addJuteBag(juteBag: JuteBag, context?: EventContext): ResultAsync<EntityEvent> {
    return juteBag
      .ensureCanBeAddedToShipment(this.grade)
      .asyncAndThen(() => inDryRunOf(this, juteBag).addToShipmentByShipmentId({ shipmentId: this.id }, context))
      .andTee(() => {
        this._juteBags = undefined
      })
  }

  getJuteBags({ resetCache = false } = {}): ResultAsync<JuteBagCollection> {
    if (resetCache) this._juteBags = undefined
    this._juteBags ??= inDryRunOf(this, new JuteBagCollection())
    return loadRelated(this, this._juteBags, { shipmentId: this.id })
  }

  override takeRelatedFrom() {
    this._juteBags = undefined
  }

  getJuteBagsTotals(): ResultAsync<JuteBagsTotals> {
    return this.getJuteBags({ resetCache: true }).map(juteBags => ({
      count: juteBags.length,
      totalWeightInGrams: juteBags.getTotalWeightInGrams(),
    }))
  }

  ensureIsNotEmpty(): ResultAsync<JuteBagCollection> {
    return this.getJuteBags({ resetCache: true }).andThen(juteBags =>
      juteBags.length > 0 ? ok(juteBags) : err(new ShipmentIsEmpty(this.id)),
    )
  }

  ensureIsEmpty(): ResultAsync<void> {
    return this.getJuteBags({ resetCache: true }).andThen(juteBags =>
      juteBags.length === 0 ? ok() : err(new ShipmentIsNotEmpty(this.id)),
    )
  }

  /** For what somebody has confirmed, since nothing takes a shipping back. */
  ensureStillHolds({ juteBagIds, totalWeightInGrams }: SeenContents): ResultAsync<unknown> {
    return this.ensureIsNotEmpty().andThen(juteBags => {
      const isSame =
        juteBags.length === juteBagIds.length &&
        juteBags.filterByIds(juteBagIds).length === juteBagIds.length &&
        juteBags.getTotalWeightInGrams() === totalWeightInGrams
      return ensureThat(isSame, ShipmentContentsChanged, [this.id])
    })
  }

  /** Answers the bags that have yet to leave. */
  ensureCanShip(): ResultAsync<JuteBagCollection> {
    return this.ensureIsNotEmpty()
      .map(juteBags => juteBags.filter(bag => !this.hasLeftBefore(bag)))
      .andThrough(juteBags => juteBags.each(bag => bag.ensureCanBeShipped(this.id, this.grade)))
  }

  /** Only an empty shipment is cancelled: one into which somebody else put bags at the same time goes on. */
  isPreparingWith(juteBagsCount: number): boolean {
    return this.status === SHIPMENT_STATUS_PREPARING || (this.status === SHIPMENT_STATUS_CANCELLED && juteBagsCount > 0)
  }

  /**
   * The server judges each entity by itself. When somebody has changed the notes meanwhile, it takes over that the bags
   * have left, and refuses that the shipment has, which must then be able to follow them.
   */
  private hasLeftBefore({ status }: JuteBag): boolean {
    return this.status !== SHIPMENT_STATUS_SHIPPED && status === JUTE_BAG_STATUS_SHIPPED
  }

  ensureCanArchive(): Result<unknown> {
    const isFinished = this.status === SHIPMENT_STATUS_SHIPPED || this.status === SHIPMENT_STATUS_CANCELLED
    return combine(
      ensureThat(isFinished, ShipmentCannotBeArchived, [this.id, `status=${this.status}`]),
      ensureThat(!this.archivedAt, ShipmentCannotBeArchived, [this.id, 'already archived']),
    )
  }

  override preload(options?: QueryOpts): ResultAsync<this> {
    return super.preload(options).andThrough(() => this.getJuteBags())
  }

  static {
    Shipment.Command('ShipmentRegistered', 'register')
    Shipment.Command('ShipmentShipped', 'markAsShipped')
    Shipment.Command('ShipmentNotesUpdated', 'updateNotes')
    Shipment.Command('ShipmentCancelled', 'markAsCancelled')
  }
}
