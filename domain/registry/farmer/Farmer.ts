/*
 * Carries out the commands on a farmer and keeps the farmer's farms at hand. A command first does
 * the checks that need the store, such as whether a phone number is taken, and then records an
 * event; farmerEvents holds what the event demands and changes. Farms are entities of their own,
 * loaded into _farms on first use and shared by the methods that read them. As they can change
 * without the farmer knowing, commands that depend on them reload first.
 */
import {
  Conflict,
  combine,
  combineAsync,
  DomainError,
  type EntityEvent,
  type EventContext,
  ensureThat,
  err,
  type FileHandlerTable,
  ifDefined,
  ifDefinedAsync,
  inDryRunOf,
  ok,
  phoneNumber,
  type QueryOpts,
  type ResultAsync,
  ZodEntityId,
} from '@/domain/kernel'
import { Farm } from '../farm/Farm'
import { FarmCollection } from '../farm/FarmCollection'
import type { FarmId } from '../farm/vocabulary'
import { FILE_CONTENT_TYPE_IMAGE } from '../file/vocabulary'
import { unlessItsOwn } from '../uniqueness'
import { farmerEvents } from './events'
import { FarmerState } from './FarmerState'
import * as lookups from './lookups'
import { NationalId } from './NationalId'
import * as payloads from './payloads'
import { FARMER_FILE_TYPE_FARMER_PHOTO, type FarmerId } from './vocabulary'

const farmerFileHandlers: FileHandlerTable<Farmer> = {
  [FARMER_FILE_TYPE_FARMER_PHOTO]: {
    accept: [FILE_CONTENT_TYPE_IMAGE],
    resize: { [FILE_CONTENT_TYPE_IMAGE]: { width: 480, height: 480, crop: true, optimize: true } },
    get: farmer => farmer.photoId,
    // A photo is replaced by detaching the old one first.
    attach: (farmer, photoId, context) =>
      ensureThat(!farmer.photoId).asyncAndThen(() => farmer.recordThat('FarmerPhotoUpdated', { photoId }, context)),
    // Only the photo held now can be detached; the same event without a photoId stands for its
    // removal.
    detach: (farmer, photoId, context) =>
      ensureThat(farmer.photoId === photoId).asyncAndThen(() => farmer.recordThat('FarmerPhotoUpdated', {}, context)),
  },
}

/** A person whom wet cocoa is bought from, or who acts for one. */
export class Farmer extends FarmerState {
  /**
   * Undefined until farms are first asked for, and again after unloadFarms.
   */
  _farms?: FarmCollection = undefined

  override get _events() {
    return farmerEvents
  }

  override get _fileHandlers() {
    return farmerFileHandlers
  }

  /**
   * The lookups live in a module of their own and are offered here as statics, so callers need
   * only the class.
   */
  static readonly findByPhoneNumber = lookups.findByPhoneNumber
  static readonly findByNameInRegion = lookups.findByNameInRegion
  static readonly findByNationalId = lookups.findByNationalId
  static readonly ensureFarmerPhoneIsUnique = lookups.ensureFarmerPhoneIsUnique
  static readonly ensureFarmerNameIsUnique = lookups.ensureFarmerNameIsUnique
  static readonly ensureFarmerNationalIdIsUnique = lookups.ensureFarmerNationalIdIsUnique

  static register(
    id: FarmerId,
    payload: payloads.FarmerRegisteredPayload,
    context?: EventContext,
  ): ResultAsync<[Farmer, EntityEvent]> {
    // Phone number and national id are parsed first, so malformed input ends here without a
    // search. Then phone, name and, if given, national id must all be free before the farmer is
    // created.
    return combine(phoneNumber(payload.phoneNumber), ifDefined(payload.nationalId, NationalId.fromString))
      .asyncAndThen(([phone, nationalId]) =>
        combineAsync(
          Farmer.ensureFarmerPhoneIsUnique(phone, context),
          Farmer.ensureFarmerNameIsUnique(payload.regionId, payload.name, context),
          ifDefinedAsync(nationalId, nationalId => Farmer.ensureFarmerNationalIdIsUnique(nationalId, context)),
        ),
      )
      .andThen(() => this.createWith(id, 'FarmerRegistered', payload, context))
  }

  changePhoneNumber(payload: payloads.FarmerPhoneNumberChangedPayload, context?: EventContext) {
    // The parsed number serves the uniqueness check, while the event records the payload as it was
    // given. A farmer's own number passes.
    return phoneNumber(payload.phoneNumber)
      .asyncAndThen(phone => unlessItsOwn(this.id, Farmer.ensureFarmerPhoneIsUnique(phone, context)))
      .andThen(() => this.recordThat('FarmerPhoneNumberChanged', payload, context))
  }

  /**
   * Like the other methods that only call recordThat, this leaves the question of whether the
   * farmer's state allows it to the event.
   */
  confirmPhoneNumber(context?: EventContext) {
    return this.recordThat('FarmerPhoneNumberConfirmed', {}, context)
  }

  changePaymentMethod(payload: payloads.FarmerPaymentMethodChangedPayload, context?: EventContext) {
    return this.recordThat('FarmerPaymentMethodChanged', payload, context)
  }

  confirmPaymentMethod(context?: EventContext) {
    return this.recordThat('FarmerPaymentMethodConfirmed', {}, context)
  }

  updateName(payload: payloads.FarmerNameUpdatedPayload, context?: EventContext) {
    // Checked in the farmer's present region only; the same name may exist in another.
    const nameIsFree = Farmer.ensureFarmerNameIsUnique(this.regionId, payload.name, context)
    return unlessItsOwn(this.id, nameIsFree).andThen(() => this.recordThat('FarmerNameUpdated', payload, context))
  }

  updateNationalId(payload: payloads.FarmerNationalIdUpdatedPayload, context?: EventContext) {
    // A missing id skips both parsing and lookup and goes on to the event, which then clears the
    // stored one.
    return ifDefined(payload.nationalId, NationalId.fromString)
      .asyncAndThen(given =>
        ifDefinedAsync(given, nationalId =>
          unlessItsOwn(this.id, Farmer.ensureFarmerNationalIdIsUnique(nationalId, context)),
        ),
      )
      .andThen(() => this.recordThat('FarmerNationalIdUpdated', payload, context))
  }

  changeBirthDate(payload: payloads.FarmerBirthDateUpdatedPayload, context?: EventContext) {
    return this.recordThat('FarmerBirthDateUpdated', payload, context)
  }

  updateNotes(payload: payloads.FarmerNotesUpdatedPayload, context?: EventContext) {
    return this.recordThat('FarmerNotesUpdated', payload, context)
  }

  /**
   * The farms are checked here and the farmer's own conditions by the event, so a farmer with no
   * active farm hears about that first. A count of 0 is falsy and fails the check.
   */
  onboard(payload: payloads.FarmerOnboardedPayload = {}, context?: EventContext) {
    // The farms held here may have been deleted since they were loaded.
    return this.reloadFarms()
      .andThen(() => this.getActiveFarms())
      .andThen(farms => ensureThat(farms.length, DomainError, ['Cannot onboard with no active farms']))
      .andThen(() => this.recordThat('FarmerOnboarded', payload, context))
  }

  signContract(payload: payloads.FarmerContractSignedPayload = {}, context?: EventContext) {
    return this.recordThat('FarmerContractSigned', payload, context)
  }

  activate(context?: EventContext) {
    return this.recordThat('FarmerActivated', {}, context)
  }

  deactivate(payload: payloads.FarmerDeactivatedPayload = {}, context?: EventContext) {
    return this.recordThat('FarmerDeactivated', payload, context)
  }

  block(payload: payloads.FarmerBlockedPayload, context?: EventContext) {
    return this.recordThat('FarmerBlocked', payload, context)
  }

  unblock(context?: EventContext) {
    return this.recordThat('FarmerUnblocked', {}, context)
  }

  markRfidTagWritten(context?: EventContext) {
    return this.recordThat('FarmerRfidTagWritten', {}, context)
  }

  markRfidTagDamaged(context?: EventContext) {
    return this.recordThat('FarmerRfidTagDamaged', {}, context)
  }

  delete(context?: EventContext) {
    return this.recordThat('FarmerDeleted', {}, context)
  }

  /** Records an event of the new farm, none of the farmer. */
  registerFarm(id: FarmId, farm: payloads.FarmerFarmRegisteredPayload, context?: EventContext) {
    // Reloading brings in farms added or removed elsewhere. The new farm gets farmerId after the
    // payload is spread, so it belongs to this farmer whatever the payload holds, and inDryRunOf
    // carries a dry run over to it. On success the held farms are dropped, so the next read
    // includes the new one.
    return this.reloadFarms()
      .andThen(farms => {
        // An error here means that no farm, active or not, was found on the plot, which is the
        // good case.
        if (farms.findByPlotId(farm.plotId).isErr()) return ok()
        return err(new Conflict(`Farm with plotID=${farm.plotId} is already registered`))
      })
      .andThen(() => inDryRunOf(this, Farm).register(id, { ...farm, farmerId: this.id }, context))
      .andTee(() => this.unloadFarms())
  }

  static {
    Farmer.Command('FarmerRegistered', 'register')
    // Takes an id and a payload and records no farmer event of this name, so the schemas of both
    // arguments are listed here.
    Farmer.Command('FarmerFarmRegistered', 'registerFarm', [ZodEntityId, payloads.FarmerFarmRegisteredSchema])
    Farmer.Command('FarmerPhoneNumberChanged', 'changePhoneNumber')
    Farmer.Command('FarmerBirthDateUpdated', 'changeBirthDate')
    Farmer.Command('FarmerPhoneNumberConfirmed', 'confirmPhoneNumber')
    Farmer.Command('FarmerPaymentMethodChanged', 'changePaymentMethod')
    Farmer.Command('FarmerPaymentMethodConfirmed', 'confirmPaymentMethod')
    Farmer.Command('FarmerNameUpdated', 'updateName')
    Farmer.Command('FarmerOnboarded', 'onboard')
    Farmer.Command('FarmerContractSigned', 'signContract')
    Farmer.Command('FarmerActivated', 'activate')
    Farmer.Command('FarmerDeactivated', 'deactivate')
    Farmer.Command('FarmerBlocked', 'block')
    Farmer.Command('FarmerUnblocked', 'unblock')
    Farmer.Command('FarmerNotesUpdated', 'updateNotes')
    Farmer.Command('FarmerNationalIdUpdated', 'updateNationalId')
    Farmer.Command('FarmerRfidTagWritten', 'markRfidTagWritten')
    Farmer.Command('FarmerRfidTagDamaged', 'markRfidTagDamaged')
    Farmer.Command('FarmerDeleted', 'delete')
  }

  // Farms

  /** All farms of the farmer, loaded once. */
  getFarms(): ResultAsync<FarmCollection> {
    return this.loadFarms()
  }

  ensureFarmsLoaded(): ResultAsync<FarmCollection> {
    return this.getFarms()
  }

  /**
   * As fresh as the farms held: one that was deleted since they were loaded still counts until
   * reloadFarms.
   */
  getActiveFarms(): ResultAsync<FarmCollection> {
    return this.getFarms().map(farms => farms.filter(farm => farm.isActive))
  }

  reloadFarms(): ResultAsync<FarmCollection> {
    // Without this step loadIfNotLoaded would find the farms loaded and hand back the old ones.
    this.unloadFarms()
    return this.getFarms()
  }

  getFarmsCollection(options?: QueryOpts): FarmCollection {
    // Creates an empty collection at most once between unloads; this method itself loads nothing.
    this._farms ??= new FarmCollection()
    // biome-ignore lint/correctness/useHookAtTopLevel: no hook, and no React here
    return this._farms.useOpts(this.getRelQueryOpts(options))
  }

  loadFarms(options?: QueryOpts): ResultAsync<FarmCollection> {
    // Limits the load to this farmer's farms, inactive ones included.
    const ownFarms = { farmerId: this.id }
    return this.getFarmsCollection(options).loadIfNotLoaded(ownFarms, this.getFullEntityIdContext())
  }

  unloadFarms(): void {
    // Lets go of the collection and does not empty it, so a caller who still holds it keeps its
    // farms.
    this._farms = undefined
  }

  override preload(options?: QueryOpts): ResultAsync<this> {
    // The base class loads its part first, then the farms follow; the farmer itself is returned
    // for chaining.
    return super
      .preload(options)
      .andThen(() => this.loadFarms())
      .map(() => this)
  }
}
