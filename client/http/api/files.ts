import type { FacilityId } from '@/domain/kernel'
import { type FilePart, toForm } from '../filePart'
import { path } from '../path'
import { FileAddressSchema } from '../records'
import { ask, tell } from '../xhrService'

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
    path: path`/api/v1/facilities/${facilityId}/files/${fileIdSpec}`,
    body: toForm(file),
    signal,
  })

export const filesControllerGetUrl = (facilityId: FacilityId, fileIdSpec: string, signal?: AbortSignal) =>
  ask(
    { method: 'GET', path: path`/api/v1/facilities/${facilityId}/files/${fileIdSpec}`, signal, timeoutMs },
    FileAddressSchema,
  )
