/*
 * Converts the ids named by a tag to compact text and back, with one codec per tag type. Barrels,
 * tumblers and drying tables hold a single id, while a farmer's text holds one or two. Parsing
 * reports a bad text as a failed result, and both directions must agree on the order of ids and
 * their separator.
 */
import { InvalidArgument } from '../errors'
import { ifDefined } from '../guards'
import { combine, err, type Result } from '../result'
import { compressUuid, decompressUuid } from '../values/compactUuid'
import { DEFAULT_ENTITY_ID_UUID_VERSION, type EntityId } from '../values/entityId'
import type { RfidTagPayloads, RfidTagType } from './rfidTag'

/** How the ids on the tags of one type are written. */
export interface RfidTagPayloadCodec<T extends RfidTagType> {
  stringify(payload: RfidTagPayloads[T]): string
  parse(text: string): Result<RfidTagPayloads[T]>
}

// Compact ids hold no blank.
const ID_SEPARATOR = ' '

/**
 * A compact text doesn't go back to a UUID by itself here: the version is supplied, so ids on tags
 * are read as the default version.
 */
const parseId = (text: string): Result<EntityId> => decompressUuid(text, DEFAULT_ENTITY_ID_UUID_VERSION)

export const barrelPayload: RfidTagPayloadCodec<'B'> = {
  stringify: ({ barrelId }) => compressUuid(barrelId),
  parse: text => parseId(text).map(barrelId => ({ barrelId })),
}

/** A farmer's card may also name the person who acts for the farmer. */
export const farmerPayload: RfidTagPayloadCodec<'F'> = {
  stringify({ farmerId, farmerRepresentativeId }) {
    const ids = farmerRepresentativeId ? [farmerId, farmerRepresentativeId] : [farmerId]
    return ids.map(compressUuid).join(ID_SEPARATOR)
  },
  parse(text) {
    // One id leaves `representative` undefined, and 'x y z' leaves 'z' in `others`, which is
    // refused below rather than dropped. The default only satisfies the compiler, as `split` on a
    // blank gives at least one item.
    const [farmer = '', representative, ...others] = text.split(ID_SEPARATOR)
    if (others.length > 0) return err(new InvalidArgument(`Invalid farmer payload: '${text}'`))
    // Without a second id the key is left out altogether, not set to undefined.
    return combine(parseId(farmer), ifDefined(representative, parseId)).map(([farmerId, farmerRepresentativeId]) =>
      farmerRepresentativeId ? { farmerId, farmerRepresentativeId } : { farmerId },
    )
  },
}

export const tumblerPayload: RfidTagPayloadCodec<'T'> = {
  stringify: ({ tumblerId }) => compressUuid(tumblerId),
  parse: text => parseId(text).map(tumblerId => ({ tumblerId })),
}

export const dryingTablePayload: RfidTagPayloadCodec<'D'> = {
  stringify: ({ dryingTableId }) => compressUuid(dryingTableId),
  parse: text => parseId(text).map(dryingTableId => ({ dryingTableId })),
}
