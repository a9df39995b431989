import { ResultAsync } from '@/domain/kernel'
import { type FilePart, toForm } from '../filePart'
import { MeAnswerSchema, PhotoAnswerSchema } from '../records'
import { ask, tell, xhrServiceInstance } from '../xhrService'

export const userProfileControllerMe = (signal?: AbortSignal) =>
  ask({ method: 'GET', path: '/api/v1/users/me', signal, timeoutMs: 30_000 }, MeAnswerSchema)

export const userProfileControllerGetUserPhoto = (signal?: AbortSignal) =>
  xhrServiceInstance({ method: 'GET', path: '/api/v1/users/user-photo', signal })

/** A picture as a picker gives it. */
interface PickedFile {
  uri: string
  name: string
  type: string
}

export const userProfileControllerUploadUserPhoto = ({ file }: { file: PickedFile }, signal?: AbortSignal) =>
  ResultAsync.fromPromise(readFile(file)).andThen(part =>
    ask({ method: 'POST', path: '/api/v1/users/user-photo', body: toForm(part), signal }, PhotoAnswerSchema),
  )

export const userProfileControllerDeleteUserPhoto = () => tell({ method: 'DELETE', path: '/api/v1/users/user-photo' })

export const userProfileControllerRegister = (body: unknown, signal?: AbortSignal) =>
  xhrServiceInstance({ method: 'POST', path: '/api/v1/users/register', body, signal })

async function readFile({ uri, name, type }: PickedFile): Promise<FilePart> {
  const response = await fetch(uri)
  return { name, type, data: new Uint8Array(await response.arrayBuffer()) }
}
