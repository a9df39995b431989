/*
 * Maps each operation on facilities and their users to one request of `xhrServiceInstance`.
 * Nothing is checked here: bodies are `unknown`, and no schema is given for the answers. Ids and
 * codenames go through the `path` tag, which escapes them, so that a slash in one can't change
 * which address is asked.
 */
import type { FacilityId, UserId } from '@/domain/kernel'
import { path } from '../path'
import { xhrServiceInstance } from '../xhrService'

export const facilitiesControllerGetMyFacilities = (signal?: AbortSignal) =>
  xhrServiceInstance({ method: 'GET', path: '/api/v1/facilities/my', signal })

export const facilitiesControllerGetFacilities = (signal?: AbortSignal) =>
  xhrServiceInstance({ method: 'GET', path: '/api/v1/facilities', signal })

export const facilitiesControllerCreateFacility = (body: unknown, signal?: AbortSignal) =>
  xhrServiceInstance({ method: 'POST', path: '/api/v1/facilities', body, signal })

export const facilitiesControllerGetFacility = (facilityId: FacilityId, signal?: AbortSignal) =>
  xhrServiceInstance({ method: 'GET', path: path`/api/v1/facilities/${facilityId}`, signal })

/**
 * Takes no signal, so a caller can't abort it once it is sent; the same holds for deleting,
 * attaching and detaching below.
 */
export const facilitiesControllerUpdateFacility = (facilityId: FacilityId, body: unknown) =>
  xhrServiceInstance({ method: 'PUT', path: path`/api/v1/facilities/${facilityId}`, body })

export const facilitiesControllerDeleteFacility = (facilityId: FacilityId) =>
  xhrServiceInstance({ method: 'DELETE', path: path`/api/v1/facilities/${facilityId}` })

/**
 * The fixed `codename` segment keeps this apart from the lookup by id. A codename `a/b` is sent as
 * `a%2Fb` and stays one segment.
 */
export const facilitiesControllerGetFacilityByCodename = (codename: string, signal?: AbortSignal) =>
  xhrServiceInstance({ method: 'GET', path: path`/api/v1/facilities/codename/${codename}`, signal })

export const facilitiesControllerGetFacilityUsers = (facilityId: FacilityId, signal?: AbortSignal) =>
  xhrServiceInstance({ method: 'GET', path: path`/api/v1/facilities/${facilityId}/users`, signal })

/**
 * Posts a body to the list of users, whereas attaching and detaching name a single user in the
 * path and send no body.
 */
export const facilitiesControllerUpdateFacilityUsers = (facilityId: FacilityId, body: unknown, signal?: AbortSignal) =>
  xhrServiceInstance({ method: 'POST', path: path`/api/v1/facilities/${facilityId}/users`, body, signal })

export const facilitiesControllerAttachFacilityUser = (facilityId: FacilityId, userId: UserId) =>
  xhrServiceInstance({ method: 'PUT', path: path`/api/v1/facilities/${facilityId}/users/${userId}` })

export const facilitiesControllerDetachFacilityUser = (facilityId: FacilityId, userId: UserId) =>
  xhrServiceInstance({ method: 'DELETE', path: path`/api/v1/facilities/${facilityId}/users/${userId}` })
