/*
 * Writes whole histories of batches, from creation to bagging, and posts them to the server in one
 * sync as an operator. Each batch gets its own id, a tumbler number and a day, from which both its
 * stored label and the returned, readable one are made. The returned labels stand in the order in
 * which the batches were built.
 */
import { CDateTime, ENTITY_CHANGED_EVENT, ENTITY_CREATED_EVENT, EntityEvent, EntityId, serializer } from '@/domain'
import type { RunningServer } from '@/server'
import { clientOf } from '@/server/testing/Client'

const TUMBLERS = 99

/** Registers batches that were bagged long ago, the first of them last. Gives their labels as people read them. */
export async function registerFinishedBatches(server: RunningServer, count: number): Promise<string[]> {
  const { client, handset, facilityPath } = await clientOf(server, 'operator')
  const { userId: initiatedBy, tenantId, facilityId } = handset.user
  const firstDay = CDateTime.fromISO('2020-06-01T12:00:00Z')
  const labels: string[] = []

  const events = Array.from({ length: count }, (_, index) => {
    const batch = { entityType: 'Batch', entityId: EntityId().generate(), tenantId, facilityId }
    const tumbler = String((index % TUMBLERS) + 1).padStart(2, '0')
    // Tumbler and day together stay unique: index 98 gives 99 on 2020-06-01, and index 99 gives 01
    // on 2020-05-31.
    const begunOn = firstDay.minus({ days: Math.floor(index / TUMBLERS) })
    labels.push(`${tumbler} — ${begunOn.toFormat('yyyy-LL-dd')}`)
    const created = {
      tumblerId: EntityId().generate(),
      labelNumber: `${tumbler}-${begunOn.toFormat('yyyyLLdd')}`,
      grade: 'premium',
      volumeInLiters: 300,
    }
    const totals = { totalDryWeightInGrams: 100_000, foreignMatterWeightInGrams: 0, defectiveBeansWeightInGrams: 0 }
    const story = [
      ['BatchCreated', created],
      ['BatchMetricUpdated', { type: 'color', value: 'dark-brown' }],
      ['BatchMetricUpdated', { type: 'smell', value: 'acid' }],
      ['BatchMetricUpdated', { type: 'moisture', value: 7 }],
      ['BatchMovedToDrying', { dryingTableIds: [EntityId().generate()] }],
      ['BatchMovedToBagging', {}],
      ['BatchBagged', totals],
    ] as const
    // The place in the story is the event's version, from 0 for the creation to 6 for the bagging,
    // so reordering the story changes the versions too.
    return story.map(([name, payload], version) => {
      const kind = version === 0 ? ENTITY_CREATED_EVENT : ENTITY_CHANGED_EVENT
      // A batch's events share one moment, a minute earlier for each further index.
      const occurredAt = firstDay.minus({ minutes: index })
      const event = EntityEvent.assemble(name, payload, { kind, ...batch, occurredAt, initiatedBy })
      return [serializer.serialize(event), version]
    })
  }).flat()
  const { body } = await client.post(`${facilityPath}/sync`, { seq: 0, events })
  if (body.conflicts.length > 0) throw new Error(`The server refused a batch: ${JSON.stringify(body.conflicts[0])}`)
  return labels
}
