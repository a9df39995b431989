/*
 * Acquires and releases locks on a facility's equipment, with one request and one mutation for
 * each. Both answers are read by the same schema. A request that succeeds may still list ids under
 * `failed`, `busy` or `errors`, so callers have to look at the lists.
 */
import type { FacilityId } from '@/domain/kernel'
import { mutationOf, withDataAtFacility } from '../answerCache'
import { path } from '../path'
import { LockAnswerSchema, type LockReleaseRequest, type LockRequest } from '../records'
import { ask } from '../xhrService'

/** Somebody stands there with a barrel. */
const timeoutMs = 10_000

export const lockControllerAcquire = (facilityId: FacilityId, body: LockRequest, signal?: AbortSignal) =>
  ask(
    { method: 'POST', path: path`/api/v1/facilities/${facilityId}/locks/acquire`, body, signal, timeoutMs },
    LockAnswerSchema,
  )

export const lockControllerRelease = (facilityId: FacilityId, body: LockReleaseRequest, signal?: AbortSignal) =>
  ask(
    { method: 'POST', path: path`/api/v1/facilities/${facilityId}/locks/release`, body, signal, timeoutMs },
    LockAnswerSchema,
  )

/**
 * The hook's variables are `{ facilityId, data }`, where `data` is the lock request. The signal is
 * left out, so only direct callers can abort.
 */
export const [getLockControllerAcquireMutationOptions, useLockControllerAcquire] = mutationOf(
  'lockControllerAcquire',
  withDataAtFacility(lockControllerAcquire),
)

export const [getLockControllerReleaseMutationOptions, useLockControllerRelease] = mutationOf(
  'lockControllerRelease',
  withDataAtFacility(lockControllerRelease),
)
