import { CDateTime, ENTITY_CHANGED_EVENT, ENTITY_CREATED_EVENT, EntityEvent, type EntityId, serializer } from '@/domain'
import type { RunningServer } from '@/server'
import { clientOf } from '@/server/testing/Client'

/** What happened to one thing, by the names of its events. The first one made it. */
export type Story = {
  entityType: string
  entityId: EntityId
  events: readonly (readonly [name: string, payload: object])[]
}

/** Lets the server know in one exchange what an operator did on a long day. */
export async function recordStories(server: RunningServer, stories: readonly Story[]): Promise<void> {
  const { client, handset, facilityPath } = await clientOf(server, 'operator')
  const { userId: initiatedBy, tenantId, facilityId } = handset.user
  const events = stories.flatMap(({ events, ...entity }) =>
    events.map(([name, payload], version) => {
      const kind = version === 0 ? ENTITY_CREATED_EVENT : ENTITY_CHANGED_EVENT
      const whose = { ...entity, tenantId, facilityId, initiatedBy }
      const event = EntityEvent.assemble(name, payload, { kind, ...whose, occurredAt: CDateTime.now() })
      return [serializer.serialize(event), version]
    }),
  )
  const { body } = await client.post(`${facilityPath}/sync`, { seq: 0, events })
  if (body.conflicts.length > 0) throw new Error(`The server refused an event: ${JSON.stringify(body.conflicts[0])}`)
}
