/*
 * Reads the signed-in user's profile, registers users, and fetches, replaces or deletes the user's
 * photo. The profile is cached under its path, and the two changes to the photo are mutations. An
 * upload first loads the picked file into memory and then sends it as a form.
 */
import type { QueryClient } from '@tanstack/react-query'
import { ResultAsync } from '@/domain/kernel'
import { mutationOf, type QueryOptions, queryOptionsOf, useAnswer, withData } from '../answerCache'
import { type FilePart, toForm } from '../filePart'
import { type MeAnswer, MeAnswerSchema, PhotoAnswerSchema } from '../records'
import { ask, tell, xhrServiceInstance } from '../xhrService'

const ME = '/api/v1/users/me'

/**
 * The query calls this with a signal alone and so gets the default of 30 seconds; other callers
 * can set their own.
 */
export const userProfileControllerMe = (signal?: AbortSignal, timeoutMs = 30_000) =>
  ask({ method: 'GET', path: ME, signal, timeoutMs }, MeAnswerSchema)

export const getUserProfileControllerMeQueryKey = () => [ME] as const

export const getUserProfileControllerMeQueryOptions = (options?: QueryOptions<MeAnswer>) =>
  queryOptionsOf(getUserProfileControllerMeQueryKey(), [], userProfileControllerMe, options)

export const useUserProfileControllerMe = (options?: QueryOptions<MeAnswer>, answers?: QueryClient) =>
  useAnswer(getUserProfileControllerMeQueryOptions(options), answers)

export const userProfileControllerGetUserPhoto = (signal?: AbortSignal) =>
  xhrServiceInstance({ method: 'GET', path: '/api/v1/users/user-photo', signal })

/** A picture as a picker gives it. */
interface PickedFile {
  uri: string
  name: string
  type: string
}

/**
 * The request is made only after the file has been read, and the signal reaches only the request,
 * not the reading. Through the hook the variables are nested twice: `{ data: { file } }`.
 */
export const userProfileControllerUploadUserPhoto = ({ file }: { file: PickedFile }, signal?: AbortSignal) =>
  ResultAsync.fromPromise(readFile(file)).andThen(part =>
    ask({ method: 'POST', path: '/api/v1/users/user-photo', body: toForm(part), signal }, PhotoAnswerSchema),
  )

export const userProfileControllerDeleteUserPhoto = () => tell({ method: 'DELETE', path: '/api/v1/users/user-photo' })

export const [getUserProfileControllerUploadUserPhotoMutationOptions, useUserProfileControllerUploadUserPhoto] =
  mutationOf('userProfileControllerUploadUserPhoto', withData(userProfileControllerUploadUserPhoto))

/**
 * Needs no `withData`, as there is nothing to pass: the hook's variables are `void`.
 */
export const [getUserProfileControllerDeleteUserPhotoMutationOptions, useUserProfileControllerDeleteUserPhoto] =
  mutationOf('userProfileControllerDeleteUserPhoto', userProfileControllerDeleteUserPhoto)

export const userProfileControllerRegister = (body: unknown, signal?: AbortSignal) =>
  xhrServiceInstance({ method: 'POST', path: '/api/v1/users/register', body, signal })

/**
 * The picker gives only an address, while `toForm` needs the bytes, on a handset as in a browser.
 */
async function readFile({ uri, name, type }: PickedFile): Promise<FilePart> {
  const response = await fetch(uri)
  return { name, type, data: new Uint8Array(await response.arrayBuffer()) }
}
