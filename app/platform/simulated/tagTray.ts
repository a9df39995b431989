import { BARREL_LOCATION_STATUS_AVAILABLE, Barrel, BarrelLocation } from '@/domain/collection'
import {
  type Entity,
  type EntityClass,
  type EntityId,
  type EntityQuery,
  type EntityTagType,
  RFID_TAG_STATUS_OK,
  RFID_TAG_TYPE_BARREL,
  RFID_TAG_TYPE_DRYING_TABLE,
  RFID_TAG_TYPE_TUMBLER,
  RfidTagContents,
  RfidTagParser,
  type RfidTagStatus,
} from '@/domain/kernel'
import { DryingTable, Tumbler } from '@/domain/processing'
import { observable } from '../observable'
import { type SimulatedTag, simulatedNfc } from './nfc'
import { startedClient } from './startedClient'
import { chipOf, tagOf } from './tagOf'

type BarrelField = 'contentsStatus' | 'farmHarvestId' | 'location' | 'locationStatus' | 'pickedUpAt'
type Labelled = Entity & { labelNumber: string; rfidTagStatus: RfidTagStatus } & Partial<Pick<Barrel, BarrelField>>
export type LabelledQuery = EntityQuery<Labelled>
type Kind = { entityClass: EntityClass<Labelled>; type: EntityTagType }

const KINDS = {
  Barrel: { entityClass: Barrel, type: RFID_TAG_TYPE_BARREL },
  Tumbler: { entityClass: Tumbler, type: RFID_TAG_TYPE_TUMBLER },
  Table: { entityClass: DryingTable, type: RFID_TAG_TYPE_DRYING_TABLE },
} satisfies Record<string, Kind>

type TagKind = keyof typeof KINDS | 'Blank'
export const TagKinds: readonly [TagKind, ...TagKind[]] = ['Barrel', 'Tumbler', 'Table', 'Blank']

type NearbyTag = SimulatedTag & { label: string }

const BLANK_TAGS = 3
const LOCKED_TAG: NearbyTag = { label: 'Read-only', uid: '04b100006e7f80', isLocked: true }

/** However many were written, some are left. One that was spoilt is still among them. */
const findBlankTags = (): NearbyTag[] => {
  const texts = simulatedNfc.writtenTexts()
  const found: NearbyTag[] = []
  for (let number = 1; found.length < BLANK_TAGS; number++) {
    const uid = `04b1${String(number).padStart(4, '0')}6e7f80`
    if (!texts[uid]) found.push({ label: String(number), uid })
  }
  return [...found, LOCKED_TAG]
}

/** The tags that the application has written, by the entity that they stand on since then. */
const findWrittenTags = (): Map<EntityId | undefined, SimulatedTag> => {
  const tags = Object.entries(simulatedNfc.writtenTexts()).map(([uid, text]) => {
    const contents = chipOf(uid).andThen(chip => RfidTagParser.decode(text, chip))
    return [contents.isOk() ? Object.values(contents.value.payload)[0] : undefined, { uid, text }] as const
  })
  return new Map(tags)
}

/** The barrels around the person. It is another query after each step, since barrels may have moved. */
export const surroundings = observable<LabelledQuery>({ locationStatus: BARREL_LOCATION_STATUS_AVAILABLE })

const findWorking = async ({ entityClass, type }: Kind, query: LabelledQuery): Promise<NearbyTag[]> => {
  const { em } = await startedClient()
  const found = await em.findMany(entityClass, {
    rfidTagStatus: RFID_TAG_STATUS_OK,
    // What can be picked up lies on top.
    $orderBy: [{ field: 'locationStatus', order: [BARREL_LOCATION_STATUS_AVAILABLE] }, 'labelNumber'],
    ...query,
  })
  // Nobody is signed in, so nothing is known.
  const written = findWrittenTags()
  return found.unwrapOr([]).map(({ id, labelNumber }) => ({
    label: labelNumber,
    ...(written.get(id) ?? tagOf(RfidTagContents.naming(type, id))),
  }))
}

/** The barrels that are at hand: those of the place, then those in the person's car. */
const findBarrelsAtHand = async (limit: number): Promise<readonly NearbyTag[]> => {
  const { em } = await startedClient()
  const userId = em.eventContextProvider.get('userId').unwrapOr(undefined)
  const around = surroundings.get()
  const places = userId ? [around, { location: BarrelLocation.transit(userId) }] : [around]
  const tags = await Promise.all(places.map(place => findWorking(KINDS.Barrel, { ...place, $limit: limit })))
  return tags.flat()
}

/** The working tags of one kind that lie around, by a part of their label. The handset must know what they stand on. */
export const findTags = async (kind: TagKind, label = '', limit = 9): Promise<readonly NearbyTag[]> => {
  if (kind === 'Blank') return findBlankTags()
  if (kind === 'Barrel' && !label) return findBarrelsAtHand(limit)
  return findWorking(KINDS[kind], { '%labelNumber': label, $limit: limit })
}
