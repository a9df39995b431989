/*
 * Sends a facility's recorded events and gives the server's answer, read by `SyncAnswerSchema`.
 */
import type { FacilityId } from '@/domain/kernel'
import { mutationOf, withDataAtFacility } from '../answerCache'
import { path } from '../path'
import { SyncAnswerSchema, type SyncRequest } from '../records'
import { ask } from '../xhrService'

export const syncControllerSync = (
  facilityId: FacilityId,
  body: SyncRequest,
  signal?: AbortSignal,
  silenceMs?: number,
) =>
  ask({ method: 'POST', path: path`/api/v1/facilities/${facilityId}/sync`, body, signal, silenceMs }, SyncAnswerSchema)

/**
 * Passes only the facility and the body, so `silenceMs` stays undefined here; call
 * `syncControllerSync` itself to set it.
 */
export const [getSyncControllerSyncMutationOptions, useSyncControllerSync] = mutationOf(
  'syncControllerSync',
  withDataAtFacility(syncControllerSync),
)
