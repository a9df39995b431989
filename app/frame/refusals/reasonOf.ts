/*
 * Turns an error into words that tell people why something was refused. `reasons` maps an error
 * class to a text key, or to a function that builds the text from the fields of the error.
 * `findReason` first asks whether the storage is full or the network is missing, and then looks
 * the error up by its own class. `withReason` puts what it found behind a refusal, and
 * `refusedBecause` makes a `DomainError` of that, whose entry in `reasons` gives back its message.
 * An error without words yields undefined, for which `reasonOf` falls back on the message.
 */
import { t } from '@/app/core/texts'
import type { TextKey } from '@/app/core/texts/keys'
import { checkIsNetworkError } from '@/app/kit/toasts'
import { GeolocationError, GeolocationErrorType } from '@/app/platform/geolocation'
import { isStorageFull, WriteBlocked } from '@/client'
import * as collection from '@/domain/collection'
import {
  AccessDenied,
  Conflict,
  DomainError,
  EntityIsDeleted,
  type ErrorClass,
  FARM_HARVEST_GRADE_DOMESTIC,
  type FarmHarvestGrade,
  NotFound,
} from '@/domain/kernel'
import * as processing from '@/domain/processing'

/**
 * A key is enough where the text is fixed; a function is for texts that depend on what the error
 * carries.
 */
type Words<E> = TextKey | ((error: E) => string)

/**
 * Makes one entry of `reasons`. The words are checked here against the fields of their own class,
 * and then widened, since the map has a single type for its values. That holds because
 * `findReason` looks up the constructor of the error: a function is given errors of exactly the
 * class it was entered with.
 */
const when = <E extends Error>(errorClass: ErrorClass<E>, words: Words<E>) =>
  [errorClass, words as Words<Error>] as const

/**
 * In lower case because it stands in the middle of a sentence, as in "the barrel is dirty, take
 * one that is empty or filled".
 */
const contentsName = (status: collection.BarrelContentsStatus) =>
  t(`common.barrelContentsStatus.${status}`).toLowerCase()

/**
 * Whatever is not the domestic grade is named as premium, so a third grade would need a case of
 * its own here.
 */
const gradeName = (grade: FarmHarvestGrade) =>
  t(`general.batch.${grade === FARM_HARVEST_GRADE_DOMESTIC ? 'gradeDomestic' : 'gradePremium'}`).toLowerCase()

/** By the class of the error itself: one that is derived from it has words of its own. */
export const reasons = new Map<unknown, Words<Error>>([
  // What screens and steps over several entities say themselves.
  when(DomainError, ({ message }) => message),
  when(WriteBlocked, 'general.screenGuard.syncIsRunningReason'),
  when(AccessDenied, 'general.screenGuard.roleNotAllowedReason'),
  when(NotFound, 'general.refusals.notFound'),
  when(EntityIsDeleted, 'general.refusals.notFound'),
  when(Conflict, 'general.refusals.numberTaken'),
  when(GeolocationError, ({ type }) =>
    t(`general.refusals.position.${type === GeolocationErrorType.PERMISSION_DENIED ? 'denied' : 'notFound'}`),
  ),

  when(collection.BarrelStatusMismatch, ({ mismatches, expected, actual }) => {
    // Several things can mismatch at once, but just one is told: location before contents,
    // contents before the tag. A dirty barrel that is also off site is told to be off site. A
    // status has to be among the mismatches and be known, or the next one is tried.
    const { locationStatus, contentsStatus, rfidTagStatus } = actual
    // Where a barrel stands tells best what has to be done with it.
    if (mismatches.includes('locationStatus') && locationStatus)
      return t(`general.refusals.barrel.locationStatus.${locationStatus}`)
    // With actual contents `dirty` and `['empty', 'filled']` expected, the text gets "dirty" and
    // "empty or filled". The expected ones may be missing, and the text is then given undefined
    // for them.
    if (mismatches.includes('contentsStatus') && contentsStatus)
      return t('general.refusals.barrel.contents', {
        actual: contentsName(contentsStatus),
        expected: expected.contentsStatus?.map(contentsName).join(' or '),
      })
    // What comes this far has neither a location nor contents to tell of, so the words are about
    // the tag. `mismatches` is not asked again.
    const isPending = rfidTagStatus === collection.BARREL_RFID_TAG_STATUS_PENDING
    // A tag with any status but pending, or with none, is told as damaged.
    return t(`general.refusals.barrel.${isPending ? 'tagPending' : 'tagDamaged'}`)
  }),
  when(collection.BarrelLocationTypeMismatch, ({ expected, actual }) =>
    t(`general.refusals.barrel.location.${expected}`, { place: actual && t(`common.${actual}`) }),
  ),
  when(collection.BarrelLocationIdMismatch, ({ locationType }) =>
    t(`general.refusals.barrel.otherPlace.${locationType}`),
  ),
  when(collection.BarrelDirtyTimeLimitExceeded, 'general.refusals.barrel.dirtyForTooLong'),
  when(collection.BarrelHarvestIdAlreadyAssigned, 'general.refusals.barrel.otherHarvest'),
  when(collection.BarrelHarvestOriginMismatch, 'general.refusals.barrel.otherOrigin'),
  when(collection.BarrelHarvestMissing, 'general.refusals.barrel.noHarvest'),
  when(collection.BarrelHarvestVolumeOutOfRange, ({ maxVolume: max }) =>
    t('general.refusals.barrel.fillLevel', { max }),
  ),
  when(collection.BarrelIsDamaged, 'general.refusals.barrel.damaged'),
  when(collection.BarrelContainsHarvest, 'general.refusals.barrel.filled'),
  when(collection.BarrelHarvestIsEscalated, 'general.refusals.barrel.escalated'),
  when(collection.BarrelHarvestIsNotEscalated, 'general.refusals.barrel.notEscalated'),
  when(collection.BarrelHarvestWasNotCollected, 'general.refusals.barrel.notCollected'),
  when(collection.BarrelHarvestQualityControlAlreadyDone, 'general.refusals.barrel.alreadyControlled'),
  when(collection.BarrelHarvestQualityControlRequired, 'general.refusals.barrel.notControlled'),
  when(collection.BarrelHarvestWasNotWeighed, 'general.refusals.barrel.notWeighed'),
  when(collection.BarrelHarvestWeightOutOfRange, 'general.refusals.barrel.weight'),
  when(processing.ScannedHarvestDivided, 'general.refusals.barrel.scannedHarvestDivided'),

  when(collection.FarmHarvestStatusMismatch, ({ actualStatus }) =>
    t(`general.refusals.harvest.status.${actualStatus}`),
  ),
  when(collection.FarmHarvestIsRejected, 'general.refusals.harvest.status.rejected'),
  when(collection.FarmHarvestBatchAlreadyAssigned, 'general.refusals.harvest.status.batch-assigned'),
  when(collection.FarmHarvestQualityControlAlreadyPassed, 'general.refusals.harvest.alreadyControlled'),
  when(collection.FarmHarvestQualityControlNotPassed, 'general.refusals.harvest.status.awaiting-quality-control'),
  when(collection.FarmHarvestFarmerMismatch, 'general.refusals.harvest.farmer'),
  when(collection.FarmHarvestGradeMismatch, ({ actualGrade, expectedGrade }) =>
    t('general.refusals.harvest.grade', { actual: gradeName(actualGrade), expected: gradeName(expectedGrade) }),
  ),
  when(collection.FarmHarvestGrnAlreadyAssigned, 'general.refusals.harvest.hasGrn'),
  when(collection.FarmHarvestGrnNotAssigned, 'general.refusals.harvest.noGrn'),
  when(collection.FarmHarvestNotReadyForBatch, 'general.refusals.harvest.notReadyForBatch'),
  when(collection.FarmHarvestNotAllBarrelsCheckedIn, ({ barrelIds: { length: count } }) =>
    t('general.refusals.harvest.barrelsNotCheckedIn', { count }),
  ),
  when(collection.FarmHarvestNotAllBarrelsPassedQualityControl, ({ barrelIds: { length: count } }) =>
    t('general.refusals.harvest.barrelsNotControlled', { count }),
  ),

  when(processing.BatchLocationTypeMismatch, ({ actual }) => t(`general.refusals.batch.location.${actual}`)),
  when(processing.BatchGradeMismatch, 'general.refusals.batch.grade'),
  when(processing.BatchDryingMeasurementsNotTaken, ({ missing }) =>
    t('general.refusals.batch.notMeasured', {
      metrics: missing.map(type => t(`general.batchMetrics.type.${type}`).toLowerCase()).join(', '),
    }),
  ),
  when(processing.TumblerStatusMismatch, ({ actualStatus }) => t(`general.refusals.tumbler.status.${actualStatus}`)),
  when(processing.TumblerContainsBatch, 'general.refusals.tumbler.status.busy'),
  when(processing.TumblerBatchIdMismatch, 'general.refusals.tumbler.otherBatch'),
  when(processing.DryingTableStatusMismatch, ({ actualStatus }) =>
    t(`general.refusals.dryingTable.status.${actualStatus}`),
  ),
  when(processing.DryingTableBatchIdMismatch, 'general.refusals.dryingTable.otherBatch'),
  when(processing.DryingTableCannotFitSection, 'general.refusals.dryingTable.cannotFit'),
  when(processing.DryingTableCannotShrinkSection, 'general.refusals.dryingTable.cannotShrink'),

  when(processing.JuteBagStatusMismatch, ({ expected, actual }) => {
    // For a sealed bag the words depend on what the command wanted. If a bag in bagging would have
    // done, as when sealing it a second time, the seal is in the way and the words are those for
    // `sealed`. If not, the bag is told to be in no shipment.
    const isInNoShipment =
      actual === processing.JUTE_BAG_STATUS_SEALED && !expected.includes(processing.JUTE_BAG_STATUS_BAGGING)
    // The status becomes part of the key, so each status that can be refused needs a text under
    // `juteBag.status`.
    return t(isInNoShipment ? 'general.refusals.juteBag.notInShipment' : `general.refusals.juteBag.status.${actual}`)
  }),
  when(processing.JuteBagContentsStatusMismatch, ({ actual }) => t(`general.refusals.juteBag.contents.${actual}`)),
  when(processing.JuteBagIsEmpty, 'general.refusals.juteBag.contents.empty'),
  when(processing.JuteBagHarvestGradeMismatch, 'general.refusals.juteBag.grade'),
  when(processing.JuteBagContentsDuplicate, 'general.refusals.juteBag.duplicate'),
  when(processing.JuteBagContentsNotFound, 'general.refusals.juteBag.withoutBatch'),
  when(processing.JuteBagNotWeighed, 'general.refusals.juteBag.notWeighed'),
  when(processing.JuteBagNotSealed, 'general.refusals.juteBag.notSealed'),
  when(processing.JuteBagDamaged, 'general.refusals.juteBag.damaged'),
  when(processing.JuteBagNotDamaged, 'general.refusals.juteBag.notDamaged'),
  when(processing.JuteBagShipmentMismatch, 'general.refusals.juteBag.notInShipment'),
  when(processing.JuteBagAlreadyAddedToShipment, 'general.refusals.juteBag.inShipment'),
  when(processing.JuteBagsStorageIsBusy, 'general.refusals.storage.full'),
  when(processing.JuteBagsStorageIsNotAvailable, 'general.refusals.storage.unavailable'),
  when(processing.ShipmentIsEmpty, 'general.refusals.shipment.empty'),
  when(processing.ShipmentIsNotEmpty, 'general.refusals.shipment.notEmpty'),
  when(processing.ShipmentContentsChanged, 'general.refusals.shipment.changed'),
])

/** Why something was refused, and what to do about it. Nothing for an error whose message is for crash reports alone. */
export const findReason = (error: Error): string | undefined => {
  // These two conditions are recognised by a check and not by class, and come before the lookup:
  // an error that meets one of them gets these words even if its class has an entry.
  if (isStorageFull(error)) return t('auth.databaseNotice.storageFull.title')
  if (checkIsNetworkError(error)) return t('common.errors.noInternet')
  // The lookup is exact and does not climb to base classes. A class derived from `DomainError`
  // without an entry finds nothing here, rather than passing on a message that may be meant for
  // the log.
  const words = reasons.get(error.constructor)
  // A string is a key and still has to be translated; a function returns the finished text.
  // Without an entry the result is undefined, which callers take as "no reason known".
  return typeof words === 'string' ? t(words) : words?.(error)
}

/** As `findReason`, for a message that must give some reason. */
export const reasonOf = (error: Error): string => findReason(error) ?? error.message

/** What could not be done, and why when that is known. */
export const withReason = (refusal: string, error: Error): string => {
  // Not `reasonOf`, which would put the message of an unknown error in front of people.
  const reason = findReason(error)
  // Refusals can be nested: when "B" was refused because of "C", the message is "B: C", and
  // wrapping that in "A" gives "A: B: C". Without a reason the refusal stands alone, with no colon
  // after it.
  return reason ? `${refusal}: ${reason}` : refusal
}

/** The error in words that name what it is about, for a command on several things. */
export const refusedBecause = (refusal: string, cause: Error): Error =>
  new DomainError(withReason(refusal, cause), { cause })
