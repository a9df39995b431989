import type { ZodType } from 'zod'
import { RuntimeError } from '../errors'
import type { EventTable } from './eventTable'

export interface EntityCommandEntry {
  method: string
  /** A command of the class itself, such as a creator. */
  isStatic: boolean
  /** One schema per argument; only the command executor checks them. */
  schema: readonly ZodType[]
}

/** The commands of a class by the names of the events they record. */
export type EntityCommandTable = Record<string, EntityCommandEntry>

/** The arguments of a command that only passes on what its event carries. */
export function payloadOf(events: EventTable, which: string): readonly ZodType[] {
  const event = events[which]
  if (!event) throw new RuntimeError(`There is no event ${which} to record`)
  return event.schema ? [event.schema] : []
}
