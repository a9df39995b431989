import {
  BARREL_LOCATION_STATUS_AVAILABLE,
  Barrel,
  BarrelLocation,
  type BarrelLocationStatus,
} from '@/domain/collection'
import {
  type Entity,
  type EntityClass,
  type EntityId,
  type EntityQuery,
  RFID_TAG_STATUS_OK,
  type RfidTagContents,
  RfidTagParser,
  type RfidTagStatus,
  RfidTagUid,
} from '@/domain/kernel'
import { DryingTable, Tumbler } from '@/domain/processing'
import { observable } from '../observable'
import type { SimulatedTag } from './nfc'
import { startedClient } from './startedClient'

type Labelled = Entity & {
  labelNumber: string
  rfidTagStatus: RfidTagStatus
  /** Of barrels only. */
  locationStatus?: BarrelLocationStatus
  location?: BarrelLocation
}
type Kind = {
  entityClass: EntityClass<Labelled>
  contentsOf: (id: EntityId) => RfidTagContents
}

const KINDS = {
  Barrel: { entityClass: Barrel, contentsOf: barrelId => ({ type: 'B', payload: { barrelId } }) },
  Tumbler: { entityClass: Tumbler, contentsOf: tumblerId => ({ type: 'T', payload: { tumblerId } }) },
  Table: { entityClass: DryingTable, contentsOf: dryingTableId => ({ type: 'D', payload: { dryingTableId } }) },
} satisfies Record<string, Kind>

export type TagKind = keyof typeof KINDS | 'Blank'
export const TagKinds: readonly [TagKind, ...TagKind[]] = ['Barrel', 'Tumbler', 'Table', 'Blank']

export type NearbyTag = SimulatedTag & { label: string }

const BLANK_TAGS: readonly NearbyTag[] = ['1', '2', '3'].map(label => ({ label, uid: `04b1a2c${label}6e7f80` }))

/** The tag that belongs to an entity. Its hardware id follows from the entity's own, so it is always the same tag. */
export const tagOf = (contents: RfidTagContents): SimulatedTag => {
  const [id = ''] = Object.values(contents.payload)
  const uid = `04${id.slice(-12)}`
  const text = RfidTagUid.fromString(uid.slice(0, 8)).andThen(number => RfidTagParser.encode(contents, number))
  return { uid, text: text._unwrapOrThrow() }
}

/** Where the person stands. It is another one after each step, since barrels may have moved. */
export const surroundings = observable<{ farmerId?: EntityId }>({})

const findWorking = async ({ entityClass, contentsOf }: Kind, query: EntityQuery<Labelled>): Promise<NearbyTag[]> => {
  const { em } = await startedClient()
  const found = await em.findMany(entityClass, {
    rfidTagStatus: RFID_TAG_STATUS_OK,
    // What can be picked up lies on top.
    $orderBy: [{ field: 'locationStatus', order: [BARREL_LOCATION_STATUS_AVAILABLE] }, 'labelNumber'],
    ...query,
  })
  // Nobody is signed in, so nothing is known.
  return found.unwrapOr([]).map(({ id, labelNumber }) => ({ label: labelNumber, ...tagOf(contentsOf(id)) }))
}

/** The barrels that are at hand: those of the place, then those in the person's car. */
const findBarrelsAtHand = async (limit: number): Promise<readonly NearbyTag[]> => {
  const { em } = await startedClient()
  const { farmerId } = surroundings.get()
  const userId = em.eventContextProvider.get('userId').unwrapOr(undefined)
  const ofPlace: EntityQuery<Labelled> = farmerId
    ? { location: BarrelLocation.farmer(farmerId) }
    : { locationStatus: BARREL_LOCATION_STATUS_AVAILABLE }
  const places = userId ? [ofPlace, { location: BarrelLocation.transit(userId) }] : [ofPlace]
  const tags = await Promise.all(places.map(place => findWorking(KINDS.Barrel, { ...place, $limit: limit })))
  return tags.flat()
}

/** The working tags of one kind that lie around, by a part of their label. The handset must know what they stand on. */
export const findTags = async (kind: TagKind, label = '', limit = 9): Promise<readonly NearbyTag[]> => {
  if (kind === 'Blank') return BLANK_TAGS
  if (kind === 'Barrel' && !label) return findBarrelsAtHand(limit)
  return findWorking(KINDS[kind], { '%labelNumber': label, $limit: limit })
}
