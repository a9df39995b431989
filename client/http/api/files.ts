/*
 * Uploads a facility's file and asks for the address from which it can be fetched. Both requests
 * share one path, which also serves as the cache key of the address. Screens upload through a
 * mutation and read the address through a query.
 */
import type { QueryClient } from '@tanstack/react-query'
import type { FacilityId } from '@/domain/kernel'
import { mutationOf, type QueryOptions, queryOptionsOf, useAnswer } from '../answerCache'
import { type FilePart, toForm } from '../filePart'
import { path } from '../path'
import { type FileAddress, FileAddressSchema } from '../records'
import { ask, tell } from '../xhrService'

const filePath = (facilityId: FacilityId, fileIdSpec: string) =>
  path`/api/v1/facilities/${facilityId}/files/${fileIdSpec}`

/** Somebody waits for the picture, or to leave with it. */
const timeoutMs = 30_000

export const filesControllerUpload = (
  facilityId: FacilityId,
  fileIdSpec: string,
  file: FilePart,
  signal?: AbortSignal,
) =>
  tell({
    method: 'POST',
    path: filePath(facilityId, fileIdSpec),
    body: toForm(file),
    signal,
  })

export const filesControllerGetUrl = (facilityId: FacilityId, fileIdSpec: string, signal?: AbortSignal) =>
  ask({ method: 'GET', path: filePath(facilityId, fileIdSpec), signal, timeoutMs }, FileAddressSchema)

/**
 * The variables are one object because a mutation's function takes a single argument; they are
 * spread out here, and no signal is passed.
 */
export const [getFilesControllerUploadMutationOptions, useFilesControllerUpload] = mutationOf(
  'filesControllerUpload',
  ({ facilityId, fileIdSpec, data }: { facilityId: FacilityId; fileIdSpec: string; data: FilePart }) =>
    filesControllerUpload(facilityId, fileIdSpec, data),
)

/**
 * Built by the same function as the request's path, so key and request can't drift apart. Use it
 * to find or invalidate the cached address.
 */
export const getFilesControllerGetUrlQueryKey = (facilityId: FacilityId, fileIdSpec: string) =>
  [filePath(facilityId, fileIdSpec)] as const

/**
 * With an empty facility id or file id the query stays disabled. `options` are spread last in
 * `queryOptionsOf`, so an `enabled` given there replaces that check.
 */
export const getFilesControllerGetUrlQueryOptions = (
  facilityId: FacilityId,
  fileIdSpec: string,
  options?: QueryOptions<FileAddress>,
) =>
  queryOptionsOf(
    getFilesControllerGetUrlQueryKey(facilityId, fileIdSpec),
    [facilityId, fileIdSpec],
    signal => filesControllerGetUrl(facilityId, fileIdSpec, signal),
    options,
  )

export const useFilesControllerGetUrl = (
  facilityId: FacilityId,
  fileIdSpec: string,
  options?: QueryOptions<FileAddress>,
  answers?: QueryClient,
) => useAnswer(getFilesControllerGetUrlQueryOptions(facilityId, fileIdSpec, options), answers)
