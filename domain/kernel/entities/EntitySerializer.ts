import { serializer } from '../codecs/serializer'
import { InvalidArgument } from '../errors'
import { combine, err, fromThrowable, ok, type Result } from '../result'
import type { FullEntityId } from '../values/fullEntityId'
import type { Entity } from './Entity'
import type { EntityFactory } from './EntityFactory'
import type { EntityProps } from './EntityState'

export interface EntityHeader extends FullEntityId {
  /** ISO texts: an entity that has one of them is gone, and its text carries no state. */
  deletedAt?: string
  archivedAt?: string
}

const SEPARATOR = '\n'
const HEADER_KEYS = ['entityId', 'facilityId', 'tenantId', 'entityType'] as const

/** Writes and reads the text in which entities rest and travel: a line that names the entity, then its state. */
export class EntitySerializer {
  static readonly SEPARATOR = SEPARATOR

  constructor(private readonly entityFactory: EntityFactory) {}

  /** With `force` the text of an archived or deleted entity carries its state as well. */
  serialize(entity: Entity, force = false): Result<string> {
    return this.entityFactory.ensureIsKnownEntityType(entity._entityType).map(() => {
      const [header, stateText = ''] = this.serializeProps(entity, force)
      return JSON.stringify(header) + SEPARATOR + stateText
    })
  }

  /** The state text is absent when the entity is gone. */
  serializeProps(entity: Entity, force = false): [header: EntityHeader, stateText: string | undefined] {
    const { id, facilityId, tenantId, ...state } = entity.exportEntityProps()
    // The keys stand in the order of the written line.
    const header: EntityHeader = {
      entityId: entity.id,
      facilityId: entity.facilityId,
      tenantId: entity.tenantId,
      entityType: entity._entityType,
    }
    if (entity.deletedAt) header.deletedAt = entity.deletedAt.toISO() ?? ''
    if (entity.archivedAt) header.archivedAt = entity.archivedAt.toISO() ?? ''

    const isGone = Boolean(entity.deletedAt || entity.archivedAt)
    return [header, isGone && !force ? undefined : serializer.serialize(state)]
  }

  deserializeHeader(text: string): Result<[header: EntityHeader, stateText: string | undefined]> {
    const end = text.indexOf(SEPARATOR)
    const headerText = end < 0 ? text : text.slice(0, end)
    const stateText = end < 0 ? '' : text.slice(end + SEPARATOR.length)
    return parseHeader(headerText).map(header => [header, stateText || undefined])
  }

  deserializeProps(header: FullEntityId, stateText: string): Result<Entity> {
    return combine(this.entityFactory.make(header.entityType, header), readState(stateText)).map(([entity, props]) =>
      entity.importEntityProps(props),
    )
  }

  /** The entity, or nothing for the text of one that is archived or deleted. */
  deserialize(text: string): Result<Entity | undefined> {
    return this.deserializeHeader(text).andThen(([header, stateText]) =>
      stateText === undefined ? ok(undefined) : this.deserializeProps(header, stateText),
    )
  }
}

const parseJson = fromThrowable((text: string): unknown => JSON.parse(text))

function parseHeader(line: string): Result<EntityHeader> {
  const header = parseJson(line).unwrapOr(undefined)
  const isHeader = isRecord(header) && HEADER_KEYS.every(key => typeof header[key] === 'string')
  return isHeader ? ok(header as unknown as EntityHeader) : err(new InvalidArgument('Invalid entity header', { line }))
}

const parseState = fromThrowable((text: string): unknown => serializer.deserialize(text))

const readState = (text: string): Result<EntityProps> =>
  parseState(text).andThen(state => (isRecord(state) ? ok(state) : err(new InvalidArgument('Invalid entity state'))))

const isRecord = (value: unknown): value is EntityProps =>
  typeof value === 'object' && value !== null && !Array.isArray(value)
