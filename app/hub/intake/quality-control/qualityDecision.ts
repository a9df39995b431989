/*
 * Turns what is entered in the quality form into decisions and records them on a harvest.
 * decisionOf makes a complete decision from a QualityChoice, or none while it is incomplete. The
 * decisions for all and for the marked barrels then go to countBarrelsByStatus for the summary and
 * to finishQualityControl for recording. The latter picks the controller calls and leaves running
 * them to decideOnHarvest.
 */
import {
  BARREL_ESCALATION_TYPE_DAMAGED_BARREL,
  BARREL_ESCALATION_TYPE_LOW_HARVEST_QUALITY,
  BARREL_HARVEST_QUALITY_CONTROL_STATUS_GOOD,
  BARREL_HARVEST_QUALITY_CONTROL_STATUS_REJECTED,
  type BarrelEscalationType,
  type BarrelHarvestQualityControlStatus,
  type FarmHarvest,
} from '@/domain/collection'
import type { ResultAsync } from '@/domain/kernel'
import { type Decisions, decideOnHarvest } from '../harvest-decision/decideOnHarvest'

/** What stands in the form, for all barrels or for the marked ones. */
export type QualityChoice = {
  /**
   * Undefined until someone picks one, and without it there is no decision.
   */
  status?: BarrelHarvestQualityControlStatus
  isQualitySelected: boolean
  isDamageSelected: boolean
  note: string
}

/**
 * Unlike a choice, it has a status for certain, and its note is trimmed.
 */
export type QualityDecision = {
  status: BarrelHarvestQualityControlStatus
  note: string
  escalationTypes: BarrelEscalationType[]
}

export const NO_CHOICE: QualityChoice = { isQualitySelected: false, isDamageSelected: false, note: '' }

/** Good barrels speak for themselves. */
export const needsReason = ({ status }: QualityChoice): boolean =>
  status !== undefined && status !== BARREL_HARVEST_QUALITY_CONTROL_STATUS_GOOD

/**
 * The order is fixed, quality before damage, and no ticks give an empty list.
 */
const escalationTypesOf = ({ isQualitySelected, isDamageSelected }: QualityChoice): BarrelEscalationType[] => {
  const types: BarrelEscalationType[] = []
  if (isQualitySelected) types.push(BARREL_ESCALATION_TYPE_LOW_HARVEST_QUALITY)
  if (isDamageSelected) types.push(BARREL_ESCALATION_TYPE_DAMAGED_BARREL)
  return types
}

/** Nothing while something is missing: an escalation needs a reason. */
export const decisionOf = (choice: QualityChoice): QualityDecision | undefined => {
  const { status } = choice
  const note = choice.note.trim()
  // Only rejected needs a note. Rejected with a note of two spaces is incomplete, because trimming
  // leaves nothing, while fair with an empty note is complete.
  const isComplete = status && (status !== BARREL_HARVEST_QUALITY_CONTROL_STATUS_REJECTED || note !== '')
  return isComplete ? { status, note, escalationTypes: escalationTypesOf(choice) } : undefined
}

/** How many barrels will have which quality. */
export const countBarrelsByStatus = (
  barrelsCount: number,
  { main, marked }: Decisions<QualityDecision>,
): Record<BarrelHarvestQualityControlStatus, number> => {
  const markedCount = marked?.barrelIds.length ?? 0
  const counts = { good: 0, fair: 0, rejected: 0 }
  // The main decision counts for the unmarked barrels only. With 3 barrels, 2 of them marked, main
  // good and marked rejected, this gives good 1 and rejected 2. Adding, not assigning, keeps the
  // sum right when both have the same status: 1 and 2 make good 3. The marked barrels must be
  // among those counted, or the difference would be wrong.
  counts[main.status] += barrelsCount - markedCount
  if (marked) counts[marked.decision.status] += markedCount
  return counts
}

/** The ticks are recorded with an escalation alone. */
export const finishQualityControl = (
  harvest: FarmHarvest,
  decisions: Decisions<QualityDecision>,
): ResultAsync<unknown> =>
  decideOnHarvest(harvest, decisions, {
    // Rejected goes to an escalation with types and note. Good and fair pass with status and note,
    // and their escalation types are dropped here.
    takeOnAll: (controller, { status, note, escalationTypes }) =>
      status === BARREL_HARVEST_QUALITY_CONTROL_STATUS_REJECTED
        ? controller.escalateAllBarrels(escalationTypes, note)
        : controller.passQualityControlAtFacilityAllBarrels(status, note),
    // Makes the same split for a part of the barrels, with newId and the ids of that part passed
    // along.
    takeOnSome: (controller, { status, note, escalationTypes }, newId, barrelIds) =>
      status === BARREL_HARVEST_QUALITY_CONTROL_STATUS_REJECTED
        ? controller.escalateSomeBarrels(newId, barrelIds, escalationTypes, note)
        : controller.passQualityControlAtFacilitySomeBarrels(newId, barrelIds, status, note),
  })
