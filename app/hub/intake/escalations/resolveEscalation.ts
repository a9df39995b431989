import type { FarmHarvest } from '@/domain/collection'
import type { FarmHarvestGrade, ResultAsync } from '@/domain/kernel'
import { type Decisions, decideOnHarvest } from '../harvest-decision/decideOnHarvest'

export type Resolution = { grade: FarmHarvestGrade; note: string }

const payloadOf = ({ grade, note }: Resolution) => ({ grade, note: note.trim() || undefined })

/** Ends the doubts about a harvest: it goes on to ferment, as cocoa of this grade. */
export const resolveEscalation = (harvest: FarmHarvest, resolutions: Decisions<Resolution>): ResultAsync<unknown> =>
  decideOnHarvest(harvest, resolutions, {
    takeOnAll: (controller, resolution) => controller.resolveEscalation(payloadOf(resolution)),
    takeOnSome: (controller, resolution, newId, barrelIds) =>
      controller.resolveEscalationSomeBarrels(newId, barrelIds, payloadOf(resolution)),
  })
