/*
 * Finds entities of a facility by type, singly or as a list, and sends commands on them.
 */
import type { FacilityId } from '@/domain/kernel'
import { path } from '../path'
import { xhrServiceInstance } from '../xhrService'

export const rpcControllerFindEntity = (facilityId: FacilityId, type: string, id: string, signal?: AbortSignal) =>
  xhrServiceInstance({ method: 'GET', path: path`/api/v1/facilities/${facilityId}/rpc/${type}/${id}`, signal })

/**
 * The filters travel in `query`, apart from the escaped path.
 */
export const rpcControllerFindEntities = (
  facilityId: FacilityId,
  type: string,
  query?: Record<string, string>,
  signal?: AbortSignal,
) => xhrServiceInstance({ method: 'GET', path: path`/api/v1/facilities/${facilityId}/rpc/${type}`, query, signal })

/**
 * The path names no entity or type, so the body has to say what the command is about.
 */
export const rpcControllerRunEntityCommand = (facilityId: FacilityId, body: unknown, signal?: AbortSignal) =>
  xhrServiceInstance({ method: 'POST', path: path`/api/v1/facilities/${facilityId}/rpc`, body, signal })
