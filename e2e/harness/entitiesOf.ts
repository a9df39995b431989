/*
 * Syncs with the server as an operator, from seq 0 and with no events to send, and keeps the
 * entities of one type.
 */
import type { EntityHeader } from '@/domain'
import type { RunningServer } from '@/server'
import { clientOf } from '@/server/testing/Client'

/** The entities of a type as the server has them now. */
export async function entitiesOf<E extends { id: string }>(server: RunningServer, type: string): Promise<E[]> {
  const { client, facilityPath } = await clientOf(server, 'operator')
  const { data } = (await client.post(`${facilityPath}/sync`, { seq: 0, events: [] })).body
  return data.flatMap((text: string) => {
    // The first line is the header, the second the state; an entity without a state is left out.
    const [header = '', state = ''] = text.split('\n')
    const { entityType, entityId: id }: EntityHeader = JSON.parse(header)
    return entityType === type && state ? { id, ...JSON.parse(state) } : []
  })
}
