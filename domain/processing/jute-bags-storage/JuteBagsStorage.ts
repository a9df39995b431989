/*
 * Models a place for jute bags and decides whether it takes a given bag. The link is stored on the
 * bag as its storage id, so adding a bag records an event on the bag, not on the storage. The
 * storage therefore loads its bags by that id, and sums their weight whenever it has to judge its
 * room. Acceptance and assignment run together in addJuteBag, after which the cached collection is
 * dropped.
 */
import type { z } from 'zod'
import {
  asyncResult,
  Entity,
  type EntityEvent,
  type EventContext,
  ensureNoneHas,
  err,
  inDryRunOf,
  loadRelated,
  ok,
  okAsync,
  parseSchema,
  type QueryOpts,
  type Result,
  type ResultAsync,
  recordTogether,
} from '@/domain/kernel'
import type { JuteBag } from '../jute-bag/JuteBag'
import { JuteBagCollection } from '../jute-bag/JuteBagCollection'
import { JuteBagsStorageIsBusy, JuteBagsStorageIsNotAvailable } from './errors'
import { juteBagsStorageEvents } from './events'
import {
  JuteBagsStorageNotesChangedSchema,
  type JuteBagsStorageRegisteredSchema,
  JuteBagsStorageTypeSchema,
} from './payloads'
import { ensureNameIsValid } from './storageName'
import {
  type JuteBagsStorageId,
  type JuteBagsStorageType,
  JuteBagsStorageTypesAllowingUnsealedBags,
  juteBagsStorageTypeHasCapacityLimit,
} from './vocabulary'

// The created event sets such a field before anybody else sees the storage.
const fromRegistration = undefined as never

/** A place for jute bags. The bags know where they are: the storage decides which of them it takes. */
export class JuteBagsStorage extends Entity {
  storageType: JuteBagsStorageType = fromRegistration
  labelNumber: string = fromRegistration
  name: string = fromRegistration
  /** Of cocoons only. */
  capacityLimitInGrams?: number = undefined
  isAvailable = false
  notes: string = fromRegistration

  /**
   * A cache that goes stale when bags move on their own; getJuteBags replaces it before reading.
   */
  _juteBags?: JuteBagCollection = undefined

  override get _events() {
    return juteBagsStorageEvents
  }

  static register(
    id: JuteBagsStorageId,
    payload: z.input<typeof JuteBagsStorageRegisteredSchema>,
    context?: EventContext,
  ): ResultAsync<[JuteBagsStorage, EntityEvent]> {
    const { storageType, name } = payload
    // The type is parsed first because the name rule depends on it. The search for a namesake
    // comes last, so it runs only for a valid type and name.
    return parseSchema(JuteBagsStorageTypeSchema, storageType)
      .andThen(() => ensureNameIsValid(storageType, name))
      .asyncAndThen(() => JuteBagsStorage.ensureNameIsUniquePerType(storageType, name, context))
      .andThen(() => this.createWith(id, 'JuteBagsStorageRegistered', payload, context))
  }

  /**
   * The same name may be used by storages of different types.
   */
  static ensureNameIsUniquePerType(
    storageType: JuteBagsStorageType,
    name: string,
    context?: EventContext,
  ): ResultAsync<void> {
    const conflict = `Jute Bag Storage of type '${storageType}' named '${name}' already exists`
    return ensureNoneHas(JuteBagsStorage, { storageType, name }, conflict, context)
  }

  makeAvailable(context?: EventContext) {
    return this.recordThat('JuteBagsStorageMadeAvailable', {}, context)
  }

  makeUnavailable(context?: EventContext) {
    return this.recordThat('JuteBagsStorageMadeUnavailable', {}, context)
  }

  /**
   * Called without a payload it clears the notes, as the event stores an empty text for missing
   * ones.
   */
  updateNotes(payload: z.input<typeof JuteBagsStorageNotesChangedSchema> = {}, context?: EventContext) {
    return this.recordThat('JuteBagsStorageNotesChanged', payload, context)
  }

  /** Takes the bag out of any other storage. */
  addJuteBag(juteBag: JuteBag, context?: EventContext): ResultAsync<EntityEvent> {
    // A step, so that of two bags which come at the same moment the second finds the first inside.
    return recordTogether(on =>
      on(this)
        .ensureCanAcceptJuteBag(on(juteBag))
        .andThen(() => on(juteBag).assignStorageIdOnMoveToStorage({ juteBagsStorageId: this.id }, context)),
    ).andTee(() => this.forgetJuteBags())
  }

  /**
   * Checks in a fixed order and returns the first failure: availability, room, seal. The bag's
   * weight is asked for only where capacity is limited, so an unweighed open bag fails there on
   * its weight before the seal is looked at.
   */
  ensureCanAcceptJuteBag(juteBag: JuteBag): ResultAsync<void> {
    return asyncResult(async () => {
      const available = this.ensureIsAvailable()
      if (available.isErr()) return available
      if (this.hasLimitedCapacity()) {
        const hasRoom = await juteBag.calcTotalWeightInGrams().andThen(grams => this.ensureIsNotBusy(grams))
        if (hasRoom.isErr()) return hasRoom
      }
      return this.requiresSealedJuteBags() ? juteBag.ensureIsSealed() : ok()
    })
  }

  /** Never fails. */
  canAcceptJuteBag(juteBag: JuteBag): ResultAsync<boolean> {
    // A failure to work out the weight also ends as false. To learn the reason, call
    // ensureCanAcceptJuteBag.
    return this.ensureCanAcceptJuteBag(juteBag)
      .map(() => true)
      .orElse(() => ok(false))
  }

  hasLimitedCapacity(): boolean {
    return juteBagsStorageTypeHasCapacityLimit(this.storageType)
  }

  requiresSealedJuteBags(): boolean {
    return !JuteBagsStorageTypesAllowingUnsealedBags.includes(this.storageType)
  }

  ensureIsAvailable(): Result<void> {
    return this.isAvailable ? ok() : err(new JuteBagsStorageIsNotAvailable(this.id))
  }

  /** Whether the limit is reached with so much more in it. */
  getIsBusy(extraGrams = 0): ResultAsync<boolean> {
    const limit = this.capacityLimitInGrams
    if (!this.hasLimitedCapacity() || limit === undefined) return okAsync(false)
    // Reaching the limit counts as busy: with a limit of 1000 and 400 inside, 600 more are refused
    // and 599 fit.
    return this.getTotalContentsWeightInGrams().map(grams => grams + extraGrams >= limit)
  }

  ensureIsNotBusy(extraGrams = 0): ResultAsync<void> {
    return this.getIsBusy(extraGrams).andThen(isBusy => (isBusy ? err(new JuteBagsStorageIsBusy(this.id)) : ok()))
  }

  /** An open bag adds nothing. */
  getTotalContentsWeightInGrams(): ResultAsync<number> {
    return this.getJuteBags().map(juteBags => juteBags.getTotalWeightInGrams())
  }

  /** As stored now: bags move without telling the storage that they leave. */
  getJuteBags(): ResultAsync<JuteBagCollection> {
    // Without this the collection loaded earlier would be used again, along with bags that have
    // since left.
    this.forgetJuteBags()
    return this.loadJuteBags()
  }

  override preload(options?: QueryOpts): ResultAsync<this> {
    // Loads the bags as well, but still yields the storage itself.
    return super.preload(options).andThrough(() => this.loadJuteBags())
  }

  private loadJuteBags(): ResultAsync<JuteBagCollection> {
    // Creates the collection once and keeps it until forgetJuteBags, so repeated loads share one
    // object.
    this._juteBags ??= inDryRunOf(this, new JuteBagCollection())
    return loadRelated(this, this._juteBags, { storageId: this.id })
  }

  private forgetJuteBags() {
    this._juteBags = undefined
  }

  /**
   * Pairs the storage's own events with the methods that record them. Adding a bag is absent
   * because its event belongs to the bag.
   */
  static {
    JuteBagsStorage.Command('JuteBagsStorageRegistered', 'register')
    JuteBagsStorage.Command('JuteBagsStorageMadeAvailable', 'makeAvailable')
    JuteBagsStorage.Command('JuteBagsStorageMadeUnavailable', 'makeUnavailable')
    JuteBagsStorage.Command('JuteBagsStorageNotesChanged', 'updateNotes', [JuteBagsStorageNotesChangedSchema])
  }
}
