import { beforeEach, expect, test } from 'vitest'
import { CDateTime, entityManager, errAsync, okAsync, type ResultAsync } from '@/domain/kernel'
import { contexts } from '@/domain/kernel/testing'
import { FileId } from '@/domain/registry'
import type { HttpError } from '../http/HttpError'
import type { FileClient } from '../http/SdkHttpClient'
import { createSqliteDriver } from '../sqlite/sqliteDriver.node'
import { makeDirectory } from '../testing/directories'
import { photographFarmer, registerFarmer } from '../testing/farmers'
import { startHandset } from '../testing/startHandset'
import { CachedRemoteFileData } from './FileData'
import { FileManager } from './FileManager'

const user = contexts.system
const PNG = 'data:image/png;base64,AAAA'

let storage: ReturnType<typeof startHandset>['storage']
let files: FileManager
let requests: string[]
let addressExpiresAfter: CDateTime
let refuseUpload: (upload: number) => HttpError | undefined

beforeEach(() => {
  const driver = createSqliteDriver({ directory: makeDirectory() })
  storage = startHandset({ driver, baseUrl: 'http://127.0.0.1:9', user }).storage
  requests = []
  addressExpiresAfter = CDateTime.now().plus({ hours: 1 })
  refuseUpload = () => undefined
  files = new FileManager(storage.files, http, storage.entities)
})

const http: FileClient = {
  getUploadFilesSizeLimit: () => 10,
  uploadFile(): ResultAsync<void> {
    requests.push('upload')
    const refusal = refuseUpload(requests.length)
    return refusal ? errAsync(refusal) : okAsync(undefined)
  },
  getFileUrl() {
    requests.push('address')
    return okAsync({ url: 'https://files.example/1', expiresAfter: addressExpiresAfter.toISO() })
  },
  getFileContents() {
    requests.push('contents')
    return okAsync(new Uint8Array([1, 2]))
  },
}

const upload = () => files.uploadStoredLocalFiles(user)._unwrapOrThrow()

/** A photo that the server has and this handset has not seen yet. */
async function makeRemoteFile() {
  const file = await photographFarmer(files)
  await entityManager()
    .do(() => file.markUploaded())
    ._unwrapOrThrow()
  return file
}

test('a remote file is asked for once, and again when its address has run out', async () => {
  const file = await makeRemoteFile()
  const offline = { isOnline: false }
  expect((await files.getRemoteFile(file, offline)).isErr()).toBe(true)
  expect((await files.getRemoteFile(file)._unwrapOrThrow()).getFileUrl()).toBe('https://files.example/1')
  await files.getRemoteFile(file)._unwrapOrThrow()
  expect(requests).toEqual(['address'])
  expect((await files.getRemoteFile(file, offline))._unsafeUnwrapErr().message).toBe(
    'Not found in local cache; offline',
  )

  addressExpiresAfter = CDateTime.now().minus({ hours: 1 })
  const cached = await files.getAndCacheRemoteFile(file)._unwrapOrThrow()
  expect(await files.getAndCacheRemoteFile(file)._unwrapOrThrow()).toEqual(cached)
  expect(requests).toEqual(['address', 'contents'])
})
