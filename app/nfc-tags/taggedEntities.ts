/*
 * Maps the type letter of a tag to the kind used in text keys and to the entity class used for
 * loading, so that lists and the writing screen can work from the letter alone.
 */
import { Barrel } from '@/domain/collection'
import type { Entity, EntityClass, EntityTagType, ResultAsync, RfidTagStatus } from '@/domain/kernel'
import { DryingTable, Tumbler } from '@/domain/processing'

export const TaggedEntityKind = { Barrel: 'barrel', Tumbler: 'tumbler', DryingTable: 'dryingTable' } as const
export type TaggedEntityKind = (typeof TaggedEntityKind)[keyof typeof TaggedEntityKind]

/**
 * The label number is text here, whereas registrations carry it as a number.
 */
export type TaggedEntity = Entity & {
  labelNumber: string
  rfidTagStatus: RfidTagStatus
  markRfidTagWritten(): ResultAsync<unknown>
  markRfidTagDamaged(): ResultAsync<unknown>
}

type Tagged = { kind: TaggedEntityKind; entityClass: EntityClass<TaggedEntity> }

/** What carries a tag, by the letter that the tag's text begins with. */
export const TAGGED_ENTITIES: Record<EntityTagType, Tagged> = {
  B: { kind: TaggedEntityKind.Barrel, entityClass: Barrel },
  T: { kind: TaggedEntityKind.Tumbler, entityClass: Tumbler },
  D: { kind: TaggedEntityKind.DryingTable, entityClass: DryingTable },
}
