import { beforeEach, expect, test, vi } from 'vitest'
import { CDateTime, errAsync, okAsync, type ResultAsync } from '@/domain/kernel'
import { contexts } from '@/domain/kernel/testing'
import { type File, FileId } from '@/domain/registry'
import { HttpError } from '../http/HttpError'
import type { FileClient } from '../http/SdkHttpClient'
import { createSqliteDriver } from '../sqlite/sqliteDriver.node'
import { makeDirectory } from '../testing/directories'
import { photographFarmer, registerFarmer } from '../testing/farmers'
import { startHandset } from '../testing/startHandset'
import { FileManager } from './FileManager'

const user = contexts.system
const ADDRESS = 'https://files.example/1'

let storage: ReturnType<typeof startHandset>['storage']
let files: FileManager
let requests: string[]
/** What becomes of the next uploads. */
let failures: (HttpError | undefined)[]

const http: FileClient = {
  getUploadFilesSizeLimit: () => 10,
  uploadFile(): ResultAsync<void> {
    requests.push('upload')
    // Outcomes are taken in order. An undefined entry or an empty queue lets the upload succeed.
    const failure = failures.shift()
    return failure ? errAsync(failure) : okAsync(undefined)
  },
  getFileUrl() {
    requests.push('address')
    return okAsync({ url: ADDRESS, expiresAfter: CDateTime.now().plus({ hours: 1 }).toISO() })
  },
  getFileContents() {
    requests.push('contents')
    return okAsync(new Uint8Array([1, 2]))
  },
}

beforeEach(() => {
  const driver = createSqliteDriver({ directory: makeDirectory() })
  storage = startHandset({ driver, baseUrl: 'http://127.0.0.1:9', user }).storage
  requests = []
  failures = []
  files = new FileManager(storage.files, http, storage.entities)
})

/**
 * Reads through the same generator as the upload, so the ids come in the order in which files are
 * uploaded.
 */
async function findLocalIds() {
  const ids: string[] = []
  for await (const { id } of storage.files.findAllLocal(user)) ids.push(id)
  return ids
}

test('a remote file is asked for once, and again when its address has run out', async () => {
  const file = await photographFarmer(files)
  await file.markUploaded()._unwrapOrThrow()
  const find = async (isOnline: boolean) =>
    (await files.getRemoteFile(file, { isOnline })).match(
      remote => remote.getFileUrl(),
      error => error.message,
    )
  expect(await find(true)).toBe(ADDRESS)
  expect(await find(true)).toBe(ADDRESS)
  // Offline, a stored address is of no use without the bytes, even while it is valid.
  expect(await find(false)).toBe('Not found in local cache; offline')
  expect(requests).toEqual(['address'])

  await files.getAndCacheRemoteFile(file)._unwrapOrThrow()
  // The second call finds the cached record under an address that is still valid, so it asks for
  // neither address nor contents.
  await files.getAndCacheRemoteFile(file)._unwrapOrThrow()
  expect(requests).toEqual(['address', 'contents'])
  // The address lasts one hour, so two hours on it has expired. Offline the cached bytes still
  // serve; online a new address is fetched, the third request.
  vi.spyOn(files, 'now').mockReturnValue(CDateTime.now().plus({ hours: 2 }))
  expect(await find(false)).toBe('data:image/png;base64,AQI=')
  expect(await find(true)).toBe(ADDRESS)
  expect(requests).toEqual(['address', 'contents', 'address'])
})

test('a new file that is refused leaves nothing behind', async () => {
  const refEntity = await registerFarmer()
  const create = (contents: string, refEntityFileType = 'FarmerPhoto') =>
    files.createLocalFile(contents, { fileId: FileId.generate(), refEntity, refEntityFileType })
  // Each fails at another step. Sixteen Base64 characters are 12 bytes, over the limit of 10; "no
  // data" cannot be parsed; "AAAA" is 3 bytes and fits, so its bytes are stored before the unknown
  // type is refused and must be removed again.
  const refusals = await Promise.all([
    create('data:image/png;base64,AAAAAAAAAAAAAAAA'),
    create('no data'),
    create('data:image/png;base64,AAAA', 'Unknown'),
  ])
  expect(refusals.map(refusal => refusal._unsafeUnwrapErr().message)).toEqual([
    'File is too large: 12 bytes, at most 10 can be uploaded',
    'Invalid data URL',
    'Unsupported file type: Unknown',
  ])
  expect(await findLocalIds()).toEqual([])
  expect(refEntity.photoId).toBeUndefined()
})

test('a file that was not uploaded keeps its bytes, and without a line the others do not wait for theirs', async () => {
  const photos: File[] = []
  for (let i = 0; i < 4; i++) photos.push(await photographFarmer(files))
  const [first, second, third, fourth] = photos.map(({ id }) => id)
  const failWith = (status?: number) => new HttpError('Failed', { method: 'POST', path: '/files', status })
  const upload = () => files.uploadStoredLocalFiles(user)._unwrapOrThrow()

  // The first failure has a status, so the server answered and the loop goes on. The third has
  // none, so the loop stops and the fourth file appears in neither list.
  failures = [failWith(404), undefined, failWith()]
  expect(await upload()).toEqual({
    success: [second],
    errors: [
      { fileId: first, message: 'Failed', status: 404 },
      { fileId: third, message: 'Failed' },
    ],
  })
  expect(await findLocalIds()).toEqual([first, third, fourth])

  // Without its entity the server would not know whose file it is.
  await storage.entities.delete({ ...user, entityType: 'File', entityId: first as string })
  // The queue is used up, so uploads succeed now. The first file fails before any request, because
  // its entity cannot be loaded, and that does not stop the two after it.
  const rest = await upload()
  expect(rest).toMatchObject({ success: [third, fourth], errors: [{ fileId: first }] })
  expect(await findLocalIds()).toEqual([first])
})
