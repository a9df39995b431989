import type { ZodType } from 'zod'

export interface EntityCommandEntry {
  method: string
  /** A command of the class itself, such as a creator. */
  isStatic: boolean
  /** One schema per argument; only the command executor checks them. */
  schema: readonly ZodType[]
}

/** The commands of a class by the names of the events they record. */
export type EntityCommandTable = Record<string, EntityCommandEntry>
