import type { z } from 'zod'
import {
  combine,
  type EntityEvent,
  type EntityId,
  type EntityQuery,
  type EventContext,
  ensureNoneHas,
  ensureThat,
  entityManager,
  type FarmHarvestGrade,
  ifDefinedAsync,
  inDryRunOf,
  NotFound,
  okAsync,
  parseSchema,
  type QueryOpts,
  ResultAsync,
  recordTogether,
} from '@/domain/kernel'
import type { Batch } from '../batch/Batch'
import { E_BATCH } from '../batch/vocabulary'
import { JuteBagHarvest } from '../jute-bag-harvest/JuteBagHarvest'
import { JuteBagHarvestCollection } from '../jute-bag-harvest/JuteBagHarvestCollection'
import { sharesInBag } from '../jute-bag-harvest/sharesInBag'
import type { JuteBagHarvestId } from '../jute-bag-harvest/vocabulary'
import type { JuteBagsStorage } from '../jute-bags-storage/JuteBagsStorage'
import { E_JUTE_BAGS_STORAGE } from '../jute-bags-storage/vocabulary'
import { JuteBagNotWeighed } from './errors'
import { juteBagEvents } from './events'
import { JuteBagState } from './JuteBagState'
import * as payloads from './payloads'
import { JUTE_BAG_CONTENTS_STATUS_PARTIALLY_FILLED, JUTE_BAG_STATUS_BAGGING, type JuteBagId } from './vocabulary'

type PayloadOf<Schema extends keyof typeof payloads> = z.input<(typeof payloads)[Schema]>

/** What a batch puts into a bag. */
interface JuteBagShare {
  batchId: EntityId
  grade: FarmHarvestGrade
  weightInGrams?: number
  isFullNow?: boolean
}

/** A bag of dry cocoa, with shares of one batch or several of the same grade. */
export class JuteBag extends JuteBagState {
  _juteBagHarvests?: JuteBagHarvestCollection = undefined

  override get _events() {
    return juteBagEvents
  }

  static register(
    id: JuteBagId,
    payload: PayloadOf<'JuteBagRegisteredSchema'>,
    context?: EventContext,
  ): ResultAsync<[JuteBag, EntityEvent]> {
    // The event has no schema of its own, yet a label that does not fit its type would part the bag from its print.
    return parseSchema(payloads.JuteBagRegisteredSchema, payload)
      .asyncAndThen(() => JuteBag.ensureJuteBagLabelNumberIsAvailable(payload.labelNumber, context))
      .andThen(() => this.createWith(id, 'JuteBagRegistered', payload, context))
  }

  static ensureJuteBagLabelNumberIsAvailable(labelNumber: string, context?: EventContext): ResultAsync<void> {
    const conflict = `JuteBag label number ${labelNumber} is already in use`
    return ensureNoneHas(JuteBag, { labelNumber }, conflict, context)
  }

  // What is in it

  /** A bag that is begun takes no further share before all in it are weighed. */
  registerAndAddHarvest(
    id: JuteBagHarvestId,
    { batchId, grade, weightInGrams, isFullNow }: JuteBagShare,
    context?: EventContext,
  ): ResultAsync<[JuteBagHarvest, EntityEvent]> {
    const contents = { juteBagHarvestId: id, batchId, grade, weightInGrams, isFullNow }
    return recordTogether(on => {
      const bag = on(this)
      return bag
        .ensureCanAddContents(grade, batchId)
        .asyncAndThen(() =>
          bag.contentsStatus === JUTE_BAG_CONTENTS_STATUS_PARTIALLY_FILLED ? bag.ensureIsWeighed() : okAsync(),
        )
        .andThen(() => bag.deleteLostShares(batchId, context))
        .andThen(() => on(JuteBagHarvest).register(id, { juteBagId: bag.id, batchId, grade, weightInGrams }, context))
        .andThen(([share]) =>
          bag.addContents(contents, context).map((event): [JuteBagHarvest, EntityEvent] => [share, event]),
        )
    })
  }

  /** One that the bag did not take before would be mistaken for the share that comes now. */
  private deleteLostShares(batchId: EntityId, context?: EventContext): ResultAsync<unknown> {
    return this.findMeantShares({ batchId }).andThen(lost =>
      ResultAsync.combine(lost.map(share => inDryRunOf(this, share).delete(context))),
    )
  }

  deleteJuteBagHarvest(batchId: EntityId, context?: EventContext): ResultAsync<EntityEvent> {
    return recordTogether(on =>
      on(this)
        .getJuteBagHarvestByBatchId(batchId)
        .andThen(share => share.delete(context))
        .andThen(() => on(this).removeContents({ batchId }, context)),
    )
  }

  /** Also in a sealed bag, whose total stays as it was. */
  weighJuteBagHarvest(batchId: EntityId, weightInGrams: number, context?: EventContext): ResultAsync<EntityEvent> {
    return this.getJuteBagHarvestByBatchId(batchId).andThen(share => share.weigh({ weightInGrams }, context))
  }

  /** Only with its share: `registerAndAddHarvest`. */
  addContents(payload: PayloadOf<'JuteBagContentsAddedSchema'>, context?: EventContext) {
    return this.recordThat('JuteBagContentsAdded', payload, context)
  }

  /** Only with its share: `deleteJuteBagHarvest`. */
  removeContents(payload: PayloadOf<'JuteBagContentsRemovedSchema'> = {}, context?: EventContext) {
    return this.recordThat('JuteBagContentsRemoved', payload, context)
  }

  /** With the weight of all that is in it. */
  seal(context?: EventContext): ResultAsync<EntityEvent> {
    return combine(this.ensureStatusIs(JUTE_BAG_STATUS_BAGGING), this.ensureHasContents())
      .asyncAndThen(() => this.getJuteBagHarvests({ resetCache: true }))
      .andThen(() => this.ensureIsWeighed())
      .andThen(() => this.calcTotalWeightInGrams())
      .andThen(totalWeightInGrams => this.sealWithTotalWeightInGrams({ totalWeightInGrams }, context))
  }

  sealWithTotalWeightInGrams(payload: PayloadOf<'JuteBagSealedSchema'>, context?: EventContext) {
    return this.recordThat('JuteBagSealed', payload, context)
  }

  /** Batches whose shares somebody took out while the bag was sealed leave it now. */
  unseal(context?: EventContext): ResultAsync<EntityEvent> {
    return recordTogether(on => {
      const bag = on(this)
      return bag.recordThat('JuteBagUnsealed', {}, context).andThrough(() =>
        bag.getJuteBagHarvests({ resetCache: true }).andThen(shares => {
          const inBag = shares.map(({ batchId }) => batchId)
          const gone = bag.batchIds.filter(batchId => !inBag.includes(batchId))
          return ResultAsync.combine(gone.map(batchId => bag.removeContents({ batchId }, context)))
        }),
      )
    })
  }

  // Where it is

  /** When the storage takes it. */
  moveToStorage(storage: JuteBagsStorage, context?: EventContext): ResultAsync<EntityEvent> {
    return storage.addJuteBag(this, context)
  }

  /** Only for the storage, which knows whether it has room. */
  assignStorageIdOnMoveToStorage(payload: PayloadOf<'JuteBagMovedToStorageSchema'>, context?: EventContext) {
    return this.recordThat('JuteBagMovedToStorage', payload, context)
  }

  moveFromStorage(context?: EventContext) {
    return this.recordThat('JuteBagMovedFromStorage', {}, context)
  }

  /** Only for the shipment, which knows its grade. */
  addToShipmentByShipmentId(payload: PayloadOf<'JuteBagAddedToShipmentSchema'>, context?: EventContext) {
    return this.recordThat('JuteBagAddedToShipment', payload, context)
  }

  removeFromShipmentByShipmentId(payload: PayloadOf<'JuteBagRemovedFromShipmentSchema'>, context?: EventContext) {
    return this.recordThat('JuteBagRemovedFromShipment', payload, context)
  }

  /** Only for the shipment, which leaves with all its bags. */
  shipByShipmentId(payload: PayloadOf<'JuteBagShippedSchema'>, context?: EventContext) {
    return this.recordThat('JuteBagShipped', payload, context)
  }

  // Damage

  markDamaged(payload: PayloadOf<'JuteBagDamagedSchema'>, context?: EventContext) {
    return this.recordThat('JuteBagDamaged', payload, context)
  }

  markDamageFixed(context?: EventContext) {
    return this.recordThat('JuteBagDamageFixed', {}, context)
  }

  /** Throws the bag away with all that is in it. */
  discardDamaged(context?: EventContext): ResultAsync<EntityEvent> {
    return recordTogether(on => {
      const bag = on(this)
      return bag
        .getJuteBagHarvests({ resetCache: true })
        .andThen(shares =>
          bag
            .recordThat('JuteBagDamagedDiscarded', {}, context)
            .andThrough(() => shares.eachAsync(share => share.discard(context))),
        )
    })
  }

  archive(context?: EventContext) {
    return this.recordThat('JuteBagArchived', {}, context)
  }

  // What belongs to it

  override preload(options?: QueryOpts): ResultAsync<this> {
    return super.preload(options).andThrough(() => this.loadJuteBagHarvests())
  }

  /** Once, until the contents change. */
  loadJuteBagHarvests(options?: QueryOpts): ResultAsync<JuteBagHarvestCollection> {
    this._juteBagHarvests ??= inDryRunOf(this, new JuteBagHarvestCollection())
    const findShares = (opts?: QueryOpts) => this.findMeantShares({}, opts).map(meant => sharesInBag(this, meant))
    return this._juteBagHarvests.loadOnce(this, findShares, options)
  }

  /** Also those that the bag did not take. */
  private findMeantShares(query: EntityQuery<JuteBagHarvest>, options?: QueryOpts): ResultAsync<JuteBagHarvest[]> {
    const meant = { ...query, juteBagId: this.id }
    return entityManager().findMany(JuteBagHarvest, meant, this.getFullEntityIdContext(), options)
  }

  getJuteBagHarvests({ resetCache = false } = {}): ResultAsync<JuteBagHarvestCollection> {
    if (resetCache) this.forgetJuteBagHarvests()
    return this.loadJuteBagHarvests()
  }

  forgetJuteBagHarvests() {
    this._juteBagHarvests = undefined
  }

  override takeRelatedFrom() {
    this.forgetJuteBagHarvests()
  }

  getJuteBagHarvestByBatchId(batchId: EntityId): ResultAsync<JuteBagHarvest> {
    const message = `No harvest from batch ${batchId} in this bag`
    return ensureThat(this.hasHarvestFromBatch(batchId), NotFound, [message, { id: this.id, batchId }])
      .asyncAndThen(() => this.getJuteBagHarvests())
      .andThen(shares => shares.findOne(share => share.batchId === batchId))
  }

  /** Not for an empty bag. */
  getIsWeighed(): ResultAsync<boolean> {
    return this.getJuteBagHarvests().map(shares => shares.areAllWeighed())
  }

  ensureIsWeighed(): ResultAsync<unknown> {
    return this.getIsWeighed().andThen(isWeighed => ensureThat(isWeighed, JuteBagNotWeighed, [this.id]))
  }

  /** Nothing for an empty bag; a failure when a share is not weighed. */
  calcTotalWeightInGrams(): ResultAsync<number> {
    return this.getJuteBagHarvests()
      .andThen(shares => shares.each(({ weightInGrams }) => ensureThat(weightInGrams, JuteBagNotWeighed, [this.id])))
      .map(weights => weights.reduce((total, grams) => total + grams, 0))
  }

  getBatches(): ResultAsync<Batch[]> {
    return entityManager().findMany<Batch>(E_BATCH, this.batchIds, this.getFullEntityIdContext())
  }

  /** Nothing for a bag that is in no storage. */
  getStorage(): ResultAsync<JuteBagsStorage | undefined> {
    return ifDefinedAsync(this.storageId, id =>
      entityManager().findOne<JuteBagsStorage>(E_JUTE_BAGS_STORAGE, id, this.getFullEntityIdContext()),
    )
  }

  static {
    JuteBag.Command('JuteBagRegistered', 'register', [payloads.JuteBagRegisteredSchema])
    JuteBag.Command('JuteBagContentsAdded', 'addContents', [payloads.JuteBagContentsAddedSchema])
    JuteBag.Command('JuteBagContentsRemoved', 'removeContents', [payloads.JuteBagContentsRemovedSchema])
    JuteBag.Command('JuteBagSealed', 'sealWithTotalWeightInGrams')
    JuteBag.Command('JuteBagUnsealed', 'unseal')
    JuteBag.Command('JuteBagMovedToStorage', 'assignStorageIdOnMoveToStorage')
    JuteBag.Command('JuteBagMovedFromStorage', 'moveFromStorage')
    JuteBag.Command('JuteBagAddedToShipment', 'addToShipmentByShipmentId')
    JuteBag.Command('JuteBagRemovedFromShipment', 'removeFromShipmentByShipmentId')
    JuteBag.Command('JuteBagShipped', 'shipByShipmentId')
    JuteBag.Command('JuteBagDamaged', 'markDamaged')
    JuteBag.Command('JuteBagDamageFixed', 'markDamageFixed')
    JuteBag.Command('JuteBagDamagedDiscarded', 'discardDamaged')
  }
}
