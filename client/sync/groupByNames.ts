import type { Lived } from './relive'

/**
 * The events of a step, in groups that follow together or not at all: those of one entity, and those of entities that name
 * each other, as a barrel and its harvest.
 */
export function groupByNames(step: readonly Lived[]): Lived[][] {
  let groups: Named[][] = []
  for (const lived of step) {
    const event = { ...lived, text: readNames(lived) }
    const joined = groups.filter(group => group.some(other => names(event, other) || names(other, event)))
    groups = [...groups.filter(group => !joined.includes(group)), [...joined.flat(), event]]
  }
  return groups
}

type Named = Lived & { text: string }

const names = (one: Named, { event }: Lived) => one.text.includes(event.metadata.entityId)

/** The parts of a divided harvest go their own ways. */
const readNames = ({ event, before, after }: Lived) =>
  JSON.stringify([event.metadata.entityId, event.payload, before, after], (key, value) =>
    key === 'baseFarmHarvestId' ? undefined : value,
  )
