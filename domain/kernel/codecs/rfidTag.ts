/*
 * Defines the tag types, the states of a tag and the contents that belong to each type. The letter
 * constants are at once the keys of the payload map, the entries of the list checked at run time
 * and the first character of a tag text. The types are derived from that map, while the helper
 * objects of the same names work on values: one reads the type from a text, the other builds
 * contents and narrows them.
 */
import { InvalidArgument } from '../errors'
import { err, ok, type Result } from '../result'
import { ensure } from '../values/checks'
import type { EntityId } from '../values/entityId'

export const RFID_TAG_TYPE_BARREL = 'B'
export const RFID_TAG_TYPE_FARMER = 'F'
export const RFID_TAG_TYPE_TUMBLER = 'T'
export const RFID_TAG_TYPE_DRYING_TABLE = 'D'
/**
 * Kept by hand beside the payload map: a letter missing here would be refused by `detect` although
 * its type exists.
 */
export const RfidTagTypes = [
  RFID_TAG_TYPE_BARREL,
  RFID_TAG_TYPE_FARMER,
  RFID_TAG_TYPE_TUMBLER,
  RFID_TAG_TYPE_DRYING_TABLE,
] as const

/** A tag was written and works. */
export const RFID_TAG_STATUS_OK = 'OK'
/** The tag was reported damaged. */
export const RFID_TAG_STATUS_FAILED = 'Failed'
/** The entity was registered without a written tag. */
export const RFID_TAG_STATUS_PENDING = 'Pending'
export const RfidTagStatuses = [RFID_TAG_STATUS_OK, RFID_TAG_STATUS_FAILED, RFID_TAG_STATUS_PENDING] as const
export type RfidTagStatus = (typeof RfidTagStatuses)[number]

/** What a tag of each type names. */
export interface RfidTagPayloads {
  [RFID_TAG_TYPE_BARREL]: { barrelId: EntityId }
  [RFID_TAG_TYPE_FARMER]: { farmerId: EntityId; farmerRepresentativeId?: EntityId }
  [RFID_TAG_TYPE_TUMBLER]: { tumblerId: EntityId }
  [RFID_TAG_TYPE_DRYING_TABLE]: { dryingTableId: EntityId }
}

export type RfidTagType = keyof RfidTagPayloads
/**
 * Builds one pair per type and then joins them, so type and payload can't be mixed: for 'B' | 'T'
 * it gives a barrel pair or a tumbler pair, never type 'B' with a `tumblerId`.
 */
export type RfidTagContents<T extends RfidTagType = RfidTagType> = {
  [Type in T]: { type: Type; payload: RfidTagPayloads[Type] }
}[T]

/** What stands at the facility. Farmers carry badges instead. */
export type EntityTagType = Exclude<RfidTagType, typeof RFID_TAG_TYPE_FARMER>

export const RfidTagType = {
  isBarrel: (type: string) => type === RFID_TAG_TYPE_BARREL,
  isFarmer: (type: string) => type === RFID_TAG_TYPE_FARMER,
  isTumbler: (type: string) => type === RFID_TAG_TYPE_TUMBLER,
  isDryingTable: (type: string) => type === RFID_TAG_TYPE_DRYING_TABLE,

  /** The type that a tag text claims to be of: its first letter. */
  detect(tagText: string): Result<RfidTagType> {
    // `charAt` gives an empty string for an empty text instead of throwing, so that case ends in
    // the same refusal as an unknown letter.
    return ensure(tagText.charAt(0), RfidTagTypes, 'Invalid RfidTagType')
  },

  // Gives back `expected` because it carries the narrow type T. A text starting with 'F' where 'B'
  // is expected fails with "expected B, got F".
  require<T extends RfidTagType>(tagText: string, expected: T): Result<T> {
    return RfidTagType.detect(tagText).andThen(detected =>
      detected === expected
        ? ok(expected)
        : err(new InvalidArgument(`Unexpected rfidTagType: expected ${expected}, got ${detected}`)),
    )
  },
}

export const RfidTagContents = {
  /** What the tag of an entity says. */
  naming(type: EntityTagType, id: EntityId): RfidTagContents {
    if (type === RFID_TAG_TYPE_BARREL) return { type, payload: { barrelId: id } }
    if (type === RFID_TAG_TYPE_TUMBLER) return { type, payload: { tumblerId: id } }
    // Only 'D' is left of `EntityTagType` after the two returns above.
    return { type, payload: { dryingTableId: id } }
  },

  // These guards look at the type letter alone; the payload is taken to match it and is not
  // inspected.
  isBarrel: (contents: RfidTagContents): contents is RfidTagContents<'B'> => RfidTagType.isBarrel(contents.type),
  isFarmer: (contents: RfidTagContents): contents is RfidTagContents<'F'> => RfidTagType.isFarmer(contents.type),
  isTumbler: (contents: RfidTagContents): contents is RfidTagContents<'T'> => RfidTagType.isTumbler(contents.type),
  isDryingTable: (contents: RfidTagContents): contents is RfidTagContents<'D'> =>
    RfidTagType.isDryingTable(contents.type),
}
