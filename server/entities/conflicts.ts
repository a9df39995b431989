/*
 * Turns a refused event into the entry that a sync answer carries, where a short text stands for
 * the class of its error.
 */
import { AccessDenied, Conflict, type ErrorClass, NotFound } from '@/domain'
import type { RefusedEvent } from './EventRecorder'

/** A change that was not taken over. */
export interface SyncConflict {
  entityType: string
  entityId: string
  error: { type: string; message: string }
}

const typesOfErrors: [ErrorClass, type: string][] = [
  [AccessDenied, 'access-denied'],
  [NotFound, 'unknown-entity'],
  [Conflict, 'version-mismatch'],
]

export function toConflict({ metadata: { entityType, entityId }, error }: RefusedEvent): SyncConflict {
  // An error of no listed class leaves `find` with undefined, so the type becomes
  // 'validation-failed'.
  const [, type = 'validation-failed'] = typesOfErrors.find(([errorClass]) => error instanceof errorClass) ?? []
  return { entityType, entityId, error: { type, message: error.message } }
}
