/*
 * Reads and allocates label numbers, counted for a facility or for one batch in it. Reading is a
 * GET on the sequence's path, and allocating is a POST on the same path with `/next` behind it.
 * Each answer must hold a whole number that isn't negative. Only the allocation for a batch has a
 * mutation here.
 */
import type { EntityId, FacilityId } from '@/domain/kernel'
import { mutationOf } from '../answerCache'
import { path } from '../path'
import { SequenceAnswerSchema } from '../records'
import { ask } from '../xhrService'
import type { FacilityBatchSequenceType, FacilitySequenceType } from './enumerations'

// The numbers of labels. A number that was allocated is never given out again.

/** Somebody stands there with a bag and a pen. */
const timeoutMs = 15_000

/**
 * For facility `f1` and `barrel-label-number` this gives
 * `/api/v1/facilities/f1/sequences/barrel-label-number`.
 */
const pathOf = (facilityId: FacilityId, type: FacilitySequenceType) =>
  path`/api/v1/facilities/${facilityId}/sequences/${type}`

const batchPathOf = (facilityId: FacilityId, batchId: EntityId, type: FacilityBatchSequenceType) =>
  path`/api/v1/facilities/${facilityId}/batch-sequences/${batchId}/${type}`

export const facilitySequencesControllerGetCurrentValue = (
  facilityId: FacilityId,
  sequenceType: FacilitySequenceType,
  signal?: AbortSignal,
) => ask({ method: 'GET', path: pathOf(facilityId, sequenceType), signal }, SequenceAnswerSchema)

/**
 * `/next` is added with a plain template, since `pathOf` has escaped its parameters already. Put
 * through `path` as a parameter, the whole address would have its slashes turned into `%2F`. Each
 * call that reaches the server may use up a number, so don't call it just to look.
 */
export const facilitySequencesControllerAllocateNextValue = (
  facilityId: FacilityId,
  sequenceType: FacilitySequenceType,
  signal?: AbortSignal,
) => ask({ method: 'POST', path: `${pathOf(facilityId, sequenceType)}/next`, signal }, SequenceAnswerSchema)

export const facilityBatchSequencesControllerGetCurrentValue = (
  facilityId: FacilityId,
  batchId: EntityId,
  sequenceType: FacilityBatchSequenceType,
  signal?: AbortSignal,
) => ask({ method: 'GET', path: batchPathOf(facilityId, batchId, sequenceType), signal }, SequenceAnswerSchema)

export const facilityBatchSequencesControllerAllocateNextValue = (
  facilityId: FacilityId,
  batchId: EntityId,
  sequenceType: FacilityBatchSequenceType,
  signal?: AbortSignal,
) =>
  ask(
    { method: 'POST', path: `${batchPathOf(facilityId, batchId, sequenceType)}/next`, signal, timeoutMs },
    SequenceAnswerSchema,
  )

/**
 * What the mutation needs to name one sequence; there is no body to send with it.
 */
interface BatchSequence {
  facilityId: FacilityId
  batchId: EntityId
  sequenceType: FacilityBatchSequenceType
}

export const [
  getFacilityBatchSequencesControllerAllocateNextValueMutationOptions,
  useFacilityBatchSequencesControllerAllocateNextValue,
] = mutationOf(
  'facilityBatchSequencesControllerAllocateNextValue',
  ({ facilityId, batchId, sequenceType }: BatchSequence) =>
    facilityBatchSequencesControllerAllocateNextValue(facilityId, batchId, sequenceType),
)
