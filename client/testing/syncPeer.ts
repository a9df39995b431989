/*
 * Plays the server for the sync and file requests of a client, with its state in memory. Events
 * from a sync request and those a test records itself both go through `record`, which applies them
 * to the peer's own entities and numbers the change. That number decides what a later sync gives
 * out. A test can set `mishap` at any time, as it is looked up at each request.
 */
import {
  ENTITY_CHANGED_EVENT,
  type Entity,
  EntityEvent,
  type EntityEventMetadata,
  type EntityId,
  entityManager,
  NoopEntityEventStorage,
  serializer,
} from '@/domain/kernel'
import { testFacility } from '@/domain/kernel/testing'
import type { SyncAnswer, SyncConflict, SyncRequest } from '../http'
import { type PeerAnswer, type PeerRequest, startPeer } from './httpPeer'

interface Kept {
  entity: Entity
  seq: number
}

/** Answers a request in place of the server, or lets it pass. `commit` is what the server would have done. */
export type Mishap = (request: PeerRequest, commit: () => Promise<PeerAnswer>) => Promise<PeerAnswer> | undefined

/** The least that a server does: it takes each event once and in its turn, and gives out what changed. */
export class SyncPeer {
  seq = 0
  readonly entities = new Map<EntityId, Kept>()
  readonly events = new Map<string, EntityEvent>()
  readonly files = new Set<EntityId>()
  mishap?: Mishap = undefined
  requests: PeerRequest[] = []
  baseUrl = ''

  static async start(): Promise<SyncPeer> {
    const peer = new SyncPeer()
    const { baseUrl, requests } = await startPeer(request => {
      const commit = () => peer.answer(request)
      // A mishap that calls `commit` and then cuts the line loses the answer; one that cuts
      // without calling it loses the request.
      return peer.mishap?.(request, commit) ?? commit()
    })
    return Object.assign(peer, { baseUrl, requests })
  }

  /** Records an event as somebody else, if it is the entity's next one. */
  async record(event: EntityEvent, version: number): Promise<SyncConflict | undefined> {
    const { entityId, entityType } = event.metadata
    // An event that is known already counts as taken, so a request sent twice raises no conflict.
    if (this.events.has(event.id)) return undefined
    const entity = this.entities.get(entityId)?.entity ?? makeEntity(event)
    const applied = await entity.apply(event, version)
    if (applied.isErr()) return { entityType, entityId, error: { type: 'version-mismatch' } }
    this.events.set(event.id, event)
    // An entity keeps only its latest number. Changed at 1 and again at 3, it goes out once to a
    // client that is at 2.
    this.entities.set(entityId, { entity, seq: ++this.seq })
    return undefined
  }

  private async answer({ path, json, text }: PeerRequest): Promise<PeerAnswer> {
    if (path.endsWith('/sync')) return { json: await this.sync(json) }
    const [, spec] = /\/files\/(.+)$/.exec(path) ?? []
    return spec && text ? this.upload(JSON.parse(Buffer.from(spec, 'base64url').toString())) : { status: 404 }
  }

  private async sync({ seq, events }: SyncRequest): Promise<SyncAnswer> {
    const conflicts: SyncConflict[] = []
    // One after the other, since an event may build on the version the one before has made. A
    // conflict doesn't stop the rest.
    for (const [eventText, version] of events) {
      const conflict = await this.record(serializer.deserialize<EntityEvent>(eventText), version)
      if (conflict) conflicts.push(conflict)
    }
    const refused = new Set(conflicts.map(({ entityId }) => entityId))
    // A refused entity goes out even if it is old: with client and peer both at 5, one last
    // changed at 3 is sent again after a conflict.
    const changed = [...this.entities.values()].filter(kept => kept.seq > seq || refused.has(kept.entity.id))
    return {
      seq: this.seq,
      conflicts,
      facility: testFacility.exportData(),
      data: changed.map(({ entity }) => entityManager().serialize(entity)),
      facilityUsers: {},
      regions: {},
    }
  }

  /** A second upload of the same file, after an answer that was lost, changes nothing. */
  private async upload({ id }: { id: EntityId }): Promise<PeerAnswer> {
    const file = this.entities.get(id)?.entity
    // The events that create the file have to arrive before its content.
    if (!file) return { status: 404 }
    const [attached] = [...this.events.values()].filter(({ metadata }) => metadata.entityId === id)
    if (attached && !this.files.has(id)) {
      const metadata: EntityEventMetadata = { ...attached.metadata, kind: ENTITY_CHANGED_EVENT }
      // Recorded like any other event, so the entity gets a new number and the next sync tells
      // clients of the upload.
      await this.record(EntityEvent.assemble('FileUploaded', {}, metadata), file.entityVersion + 1)
    }
    this.files.add(id)
    return {}
  }
}

function makeEntity({ metadata }: EntityEvent): Entity {
  // The peer uses the same entity manager as the client in its process, so its copies get an event
  // storage other than the manager's own.
  const factory = entityManager().entityFactory.with(NoopEntityEventStorage.getInstance())
  return factory.make(metadata.entityType, metadata)._unsafeUnwrap()
}
