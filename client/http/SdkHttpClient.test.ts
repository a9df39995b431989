/*
 * Checks what `sdkHttpClient` really sends and how it takes the answers, with a peer at the other
 * end. The service behind it is shared by the module, so it is connected once for all tests. Each
 * test sets `answer` before it calls, and those that look at the requests take them out of the
 * common list, which leaves it empty for the next.
 */
import { beforeAll, expect, test } from 'vitest'
import { FacilityId, FileId, TenantId } from '@/domain'
import { LocalFileData } from '../files/FileData'
import { type PeerAnswer, type PeerRequest, startPeer } from '../testing/httpPeer'
import { memoryKeyValueStore } from '../testing/memoryKeyValueStore'
import { sdkHttpClient } from './SdkHttpClient'
import { connectHttpService, setSession } from './xhrService'

const facilityId = FacilityId.generate()
const facility = `/api/v1/facilities/${facilityId}`
const { syncFn, fileClient, lockClient } = sdkHttpClient

let baseUrl: string
let requests: PeerRequest[]
let answer: PeerAnswer

// The peer reads `answer` anew for each request, so a test can change it after the start.
beforeAll(async () => {
  ;({ baseUrl, requests } = await startPeer(() => answer))
  const keyValueStore = memoryKeyValueStore()
  connectHttpService({ baseUrl, version: '1', keyValueStore, onTokenRenewed() {}, onSessionClosed() {} })
  // There has to be a session, or the missing authorization header in the download test would
  // prove nothing.
  setSession('mine')
})

test('names the facility in the path and nowhere else', async () => {
  answer = { json: {} }
  const lock = { facilityId, type: 'barrel', ids: ['a'] } as const
  await syncFn({ facilityId, seq: 3, events: [['{}', 0]] })
  await lockClient.acquireLocks({ ...lock, durationSeconds: 30 })
  await lockClient.releaseLocks(lock)
  expect(requests.splice(0).map(({ method, path, json }) => [`${method} ${path}`, json])).toEqual([
    [`POST ${facility}/sync`, { seq: 3, events: [['{}', 0]] }],
    [`POST ${facility}/locks/acquire`, { type: 'barrel', ids: ['a'], durationSeconds: 30 }],
    [`POST ${facility}/locks/release`, { type: 'barrel', ids: ['a'] }],
  ])
})

test('uploads a file as a form, and takes any success for one', async () => {
  const id = FileId.generate()
  const context = { tenantId: TenantId.generate(), facilityId }
  const file = new LocalFileData(id, context, 'image/png', new TextEncoder().encode('pixels'))
  // Not JSON: an upload that tried to read its answer would fail here.
  answer = { text: 'Thank you' }
  expect((await fileClient.uploadFile(facilityId, '../a', file)).isOk()).toBe(true)
  const [request] = requests.splice(0)
  // The slash is encoded, so the specification stays one segment of the path and cannot lead out
  // of the facility's files.
  expect(request?.path).toBe(`${facility}/files/..%2Fa`)
  expect(request?.headers['content-type']).toMatch(/^multipart\/form-data; ?boundary=/)
  // The file's id serves as its name. Case is ignored because header names may be written either
  // way.
  expect(request?.text).toMatch(
    new RegExp(`name="file"; filename="${id}"\r\ncontent-type: image/png\r\n\r\npixels`, 'i'),
  )
})

test('fetches contents without telling who asks', async () => {
  answer = { text: 'pixels' }
  const contents = await fileClient.getFileContents(new URL(`${baseUrl}/far/away?signed=1`))._unwrapOrThrow()
  expect(new TextDecoder().decode(contents)).toBe('pixels')
  const [request] = requests.splice(0)
  expect(request?.path).toBe('/far/away?signed=1')
  expect(request?.headers).not.toHaveProperty('authorization')
  expect(request?.headers).not.toHaveProperty('x-user-agent')
})

test('an answer that is not what was agreed is a failure', async () => {
  answer = { json: { seq: 4, data: [] } }
  const failure = (await syncFn({ facilityId, seq: 0, events: [] }))._unsafeUnwrapErr()
  // The failure still names method and path, so that a log shows which request it was.
  expect(failure).toMatchObject({
    message: 'The server gave an unexpected answer',
    opts: { method: 'POST', path: `${facility}/sync` },
  })
})
