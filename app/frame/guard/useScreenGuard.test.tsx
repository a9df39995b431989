/*
 * Runs the screen guard through whole synchronisations and writes, with a played `fetch` and a
 * simulated position. The tests set up `server` and `position`, open a screen, move the fake clock
 * with `pass` and look at the page and at what `seen` has collected. The client, its database and
 * the store are started once for all tests, so events and counters can carry over from one to the
 * next, while the clock, `server` and the position are set anew before each.
 */
import { act, cleanup, fireEvent, screen } from '@testing-library/react'
import { afterEach, beforeAll, beforeEach, expect, it, onTestFinished, vi } from 'vitest'
import { selectHasLostLastStep, store, storeEndOfSession, storeLogout } from '@/app/core/store'
import { onBackPress } from '@/app/platform/backButton'
import { simulatedPosition as position } from '@/app/platform/simulated/position'
import { TaproSdk } from '@/client'
import { errAsync, RegionId } from '@/domain/kernel'
import { testFacility } from '@/domain/kernel/testing'
import { Zone, ZoneId } from '@/domain/registry'
import { confirmedWrites } from './guardFlow'
import { ScreenPart } from './ScreenPart'
import { openScreen } from './testing/openScreen'
import { startClient } from './testing/startClient'
import { useScreenGuard } from './useScreenGuard'

// The real client works over real databases. Only the server is played here.
const server = { isDown: false, answersAfterMs: 0, conflicts: [] as object[] }

/**
 * The delay is fixed when a request starts, but `isDown` and `conflicts` are read when it ends. A
 * request that is already waiting therefore keeps its old delay, yet fails or succeeds by the
 * latest settings.
 */
const answer = async (_address: string, { signal }: RequestInit) => {
  await new Promise((resolve, reject) => {
    setTimeout(resolve, server.answersAfterMs)
    // Lets the client give up on a silent server, as it could with a real request.
    signal?.addEventListener('abort', reject)
  })
  if (server.isDown) throw new TypeError('Failed to fetch')
  const { conflicts } = server
  const facility = testFacility.exportData()
  return Response.json({ seq: 1, facility, conflicts, data: [], facilityUsers: {}, regions: {} })
}

beforeAll(() => {
  vi.stubGlobal('fetch', answer)
  startClient('admin')
})

beforeEach(() => {
  vi.useFakeTimers()
  vi.spyOn(console, 'error').mockReturnValue(undefined)
  vi.spyOn(console, 'log').mockReturnValue(undefined)
  Object.assign(server, { isDown: false, answersAfterMs: 0, conflicts: [] })
  // Brings back a position that an earlier test may have taken away with `lose`.
  position.moveTo()
})
afterEach(() => {
  cleanup()
  vi.useRealTimers()
})

/**
 * The asynchronous advance lets promises settle between timers, which a chain of tries and pauses
 * needs, and `act` has the drawings done before the test goes on.
 */
const pass = (milliseconds: number) => act(() => vi.advanceTimersByTimeAsync(milliseconds))
const registerZone = () => Zone.register(ZoneId.generate(), { regionId: RegionId.generate(), name: 'A' })
const press = (name: string) => act(() => fireEvent.click(screen.getByRole('button', { name })))
const question = () => screen.queryByRole('alertdialog', { name: /Could not synchronize/ })
/** Three tries with a second between them. */
const FAILED_SERIES_MS = 2_100

/**
 * `focus` and `write` are the expected entries of `seen` for the two stages, and `version` is the
 * guard's version after both.
 */
type Case = {
  name: string
  options: Parameters<typeof openScreen>[0]
  focus: string[]
  write: string[]
  version: number
}

it.each<Case>([
  {
    name: 'online',
    options: { isOnline: true },
    focus: ['none', 'loading', 'none'],
    write: ['geo', 'submit', 'none', 'submitted'],
    version: 2,
  },
  {
    name: 'at a farmer',
    options: { isOnline: false },
    focus: ['none'],
    write: ['geo', 'submit', 'none', 'submitted'],
    version: 1,
  },
  {
    name: 'without positions',
    options: { isOnline: true, requestGeolocation: false },
    focus: ['none', 'loading', 'none'],
    write: ['submit', 'none', 'submitted'],
    version: 2,
  },
])('synchronises on focus and runs a write: $name', async ({ options, focus, write, version }) => {
  // Without a position the write stays at `geo` until `moveTo` below, so that this status is
  // certain to be drawn.
  position.lose()
  const work = openScreen(options)
  await pass(100)
  // `splice(0)` also empties the record, so that the write is compared by itself.
  expect(work.seen.splice(0)).toEqual(focus)

  work.guard.handleSubmit(registerZone)
  await pass(1_000)
  position.moveTo()
  await pass(1_000)
  expect(work.seen).toEqual(write)
  // The version starts at 1 and the synchronisation on focus makes it 2. A write that was neither
  // refused nor lost anything does not raise it, and offline nothing does.
  expect(work.guard.version).toBe(version)
})

it('asks after three failed tries, and tries three times more', async () => {
  server.isDown = true
  const work = openScreen({ isOnline: true })
  fireEvent.change(screen.getByLabelText('Weight'), { target: { value: '52' } })
  // The tries start at about 0, 1000 and 2000 ms, so at 1900 the third is still to come, and at
  // 2100 it has failed.
  await pass(1_900)
  expect(question()).toBeNull()
  await pass(200)
  press('Retry')
  await pass(FAILED_SERIES_MS)
  server.isDown = false
  press('Retry')
  await pass(100)

  expect(work.seen).toEqual(['none', 'loading', 'error', 'loading', 'error', 'loading', 'none'])
  // The content stays mounted under the overlay, so what was typed survives both questions.
  expect(screen.getByLabelText<HTMLInputElement>('Weight').value).toBe('52')
})

it('asks after a single try when the server was silent for long', async () => {
  // A try that fails once the 30 seconds of `PATIENCE_MS` are over gets no successor, although
  // only one of three was used.
  Object.assign(server, { isDown: true, answersAfterMs: 60_000 })
  openScreen({ isOnline: true })
  await pass(60_100)
  expect(question()).not.toBeNull()
})

function LoadingPane() {
  // Offline this guard starts no synchronisation, so only `isLoading` can make it cover the
  // screen.
  const { ScreenGuardUI } = useScreenGuard({ isOnline: false })
  return <ScreenGuardUI isLoading />
}

it.each([true, false])('covers the screen for a part that loads only while it is shown: %s', async isShown => {
  openScreen({ isOnline: true }, () => (
    <ScreenPart isShown={isShown}>
      <LoadingPane />
    </ScreenPart>
  ))
  await pass(100)
  // The synchronisation of the screen itself is over by now, so a dialog that is still there
  // belongs to the pane.
  expect(screen.queryAllByRole('dialog', { name: 'Loading...' })).toHaveLength(isShown ? 1 : 0)
})

it('refreshes under the open screen, and hands a failure over without a question', async () => {
  const work = openScreen({ isOnline: true })
  await pass(100)
  server.isDown = true
  void work.guard.resync({ blocking: false })
  await pass(FAILED_SERIES_MS)
  expect(work.seen).toEqual(['none', 'loading', 'none', 'sync failed: Network Error'])
  // Focus made it 2. The failed refresh raises it once more, since `syncAndReload` does so
  // whatever the outcome.
  expect(work.guard.version).toBe(3)
})

/**
 * Gives the events that storage still holds. The tests expect none of them to remain after a
 * successful synchronisation.
 */
const readUnsent = async () => {
  const unsent = []
  for await (const event of TaproSdk.storage.events.readAllEvents()) unsent.push(event)
  return unsent
}

it('sends what was recorded before a refusal behind the screen, which shows the reason at once', async () => {
  const work = openScreen({ isOnline: true })
  await pass(100)
  server.isDown = true
  // The zone is recorded before the error, so one event is left to send although the write as a
  // whole is refused.
  work.guard.handleSubmit(() => registerZone().andThen(() => errAsync(new Error('The second one is full'))))
  await pass(100)
  // The first three entries belong to the focus. The refusal is told while the server is still
  // down, because the synchronisation that follows it is not awaited.
  expect(work.seen.slice(3)).toEqual(['geo', 'submit', 'none', 'not saved: The second one is full'])
  expect(await readUnsent()).toHaveLength(1)
  // The next try comes a second after the failed one and finds the server up again.
  server.isDown = false
  await pass(1_000)
  expect(await readUnsent()).toEqual([])
  expect(work.guard.blockingStatus).toBe('none')
})

it('keeps what follows a refusal out of the way of the next write, however late its position comes', async () => {
  position.lose()
  const work = openScreen({ isOnline: true })
  await pass(100)
  server.answersAfterMs = 60_000
  work.guard.handleSubmit(registerZone)
  await pass(20_500)
  expect(work.seen.splice(0).at(-1)).toBe('not saved: Failed to detect geolocation')

  // The refusal has left a synchronisation running without a prompt. If one of its tries fails
  // while this write is under way, it gives up after the pause instead of trying again.
  work.guard.handleSubmit(registerZone)
  await pass(8_000)
  position.moveTo()
  await pass(1_000)
  expect(work.seen.at(-1)).toBe('submit')
  // Holds for new requests only; one that is already waiting keeps its long delay, hence the long
  // pass below.
  server.answersAfterMs = 0
  await pass(60_000)
  expect(work.seen.at(-1)).toBe('submitted')
})

it('goes back to the first screen when the person gives up, with the write kept for later', async () => {
  const work = openScreen({ isOnline: true })
  await pass(100)
  server.isDown = true
  work.guard.handleSubmit(registerZone)
  await pass(FAILED_SERIES_MS)
  expect(work.seen.splice(0)).toEqual(['none', 'loading', 'none', 'geo', 'submit', 'error'])

  // Escape plays the back button, which here counts as cancelling the question.
  act(() => void fireEvent.keyDown(document, { key: 'Escape' }))
  await pass(0)
  expect(question()).toBeNull()
  expect(screen.queryByLabelText('Weight')).toBeNull()
  // A cancelled `syncStep` gives undefined, and `handleSubmit` then skips `onSubmitted`, although
  // the command was recorded.
  expect(work.seen).not.toContain('submitted')
  expect(await readUnsent()).toHaveLength(1)
})

it('keeps the screen when the person gives up on the news for a sheet', async () => {
  const work = openScreen({ isOnline: true })
  await pass(100)
  server.isDown = true
  // `syncNow` hands `stay` to `syncStep` as its reaction to cancelling, so the stack is not popped
  // as it is after a write.
  const goesOn = work.guard.syncNow()
  await pass(FAILED_SERIES_MS)
  press('Cancel')
  expect(await goesOn).toBe(false)
  expect(question()).toBeNull()
  expect(screen.queryByLabelText('Weight')).not.toBeNull()
})

it.each([
  { name: 'refused', command: () => errAsync(new Error('The barrel is full')), reason: 'The barrel is full' },
  {
    name: 'broken',
    // Throws instead of returning a failed result, and must end in the same callback.
    command: () => {
      throw new Error('No such barrel')
    },
    reason: 'No such barrel',
  },
])('tells that a $name write saved nothing', async ({ command, reason }) => {
  const work = openScreen({ isOnline: false })
  work.guard.handleSubmit(command)
  await pass(600)
  expect(work.seen).toEqual(['none', 'geo', 'submit', 'none', `not saved: ${reason}`])
  cleanup()

  // The explicit undefined takes away the recording callback of `openScreen`, so the reason has to
  // appear on the page itself.
  const silent = openScreen({ isOnline: false, onSubmitFailed: undefined })
  silent.guard.handleSubmit(command)
  await pass(600)
  expect(screen.getByText(`Could not save: ${reason}`)).toBeTruthy()
})

it('refuses a write in plain words while a synchronisation runs, and takes it afterwards', async () => {
  const work = openScreen({ isOnline: false, onSubmitFailed: undefined })
  server.answersAfterMs = 5_000
  // Started past the guard, which is offline and so neither knows of this synchronisation nor
  // waits for it.
  void TaproSdk.client.sync()
  await pass(100)
  work.guard.handleSubmit(registerZone)
  await pass(600)
  expect(screen.getByText(/^Could not save: a synchronization is running/)).toBeTruthy()
  await pass(5_000)
  work.guard.handleSubmit(registerZone)
  await pass(600)
  expect(work.seen.at(-1)).toBe('submitted')
})

it.each([true, false])('goes on after a synchronisation only where somebody still is: %s', async isStaying => {
  const work = openScreen({ isOnline: true })
  await pass(100)
  server.answersAfterMs = 5_000
  const goesOn = work.guard.syncNow()
  await pass(1_000)
  // Unmounting takes the focus away, and `syncNow` answers true only if the screen still has it
  // after the synchronisation.
  if (!isStaying) cleanup()
  await pass(5_000)
  expect(await goesOn).toBe(isStaying)
})

it.each([
  { isStaying: true, expected: ['none', 'submitted'] },
  { isStaying: false, expected: [] },
])('waits seconds for the news of a silent server, and then records for whoever stays: $isStaying', async row => {
  const work = openScreen({ isOnline: true })
  await pass(100)
  server.answersAfterMs = 60_000
  const command = vi.fn(() => {
    // The server answers at once from here on, so only the news are slow and not the
    // synchronisation after the write.
    server.answersAfterMs = 0
    return registerZone()
  })
  work.guard.handleSubmit(command)
  // At 4.5 seconds the write still waits for the news; a second later it has stopped waiting and
  // is judged by what is known.
  await pass(4_500)
  expect(command).not.toHaveBeenCalled()
  expect(work.seen.splice(0)).toEqual(['none', 'loading', 'none', 'geo', 'submit'])

  if (!row.isStaying) cleanup()
  await pass(1_000)
  expect(command).toHaveBeenCalledTimes(row.isStaying ? 1 : 0)
  expect(work.seen).toEqual(row.expected)
  expect(store.getState().sdk.isSyncingError).toBe(false)
})

it.each([true, false])('calls back only a screen that somebody still has open: %s', async isStaying => {
  const work = openScreen({ isOnline: true })
  await pass(100)
  work.guard.handleSubmit(() => {
    // Slows the server only when the command runs, so the news come quickly and the five seconds
    // fall on the synchronisation after the recording.
    server.answersAfterMs = 5_000
    return registerZone()
  })
  await pass(1_000)
  if (!isStaying) cleanup()
  await pass(5_000)
  expect(work.seen.includes('submitted')).toBe(isStaying)
  // Leaving silences the callback but does not stop the sending.
  expect(await readUnsent()).toEqual([])
})

it.each([
  { name: 'records', isOnline: true, hasPosition: true },
  { name: 'tells the loss of', isOnline: true, hasPosition: false },
  { name: 'tells the loss of', isOnline: false, hasPosition: false },
])('$name what somebody confirmed whom the server signed out then', async ({ isOnline, hasPosition }) => {
  // The store is shared, so the ended session must not reach the next test.
  onTestFinished(() => void store.dispatch(storeLogout()))
  if (!hasPosition) position.lose()
  const work = openScreen({ isOnline })
  await pass(100)
  work.seen.length = 0
  server.answersAfterMs = 60_000
  const command = vi.fn(registerZone)
  work.guard.handleSubmit(command)
  const recorded = vi.fn()
  // Asked for after `handleSubmit`, which enters the write into `confirmedWrites` before it
  // returns; asked earlier, it could settle without this write.
  void confirmedWrites.settled().then(recorded)
  await pass(1_000)
  // The session ends before the screen goes. `record` would otherwise take the lost focus for
  // somebody leaving, and drop the command without an error.
  store.dispatch(storeEndOfSession())
  cleanup()
  // Online the write is still waiting for the news. Offline it waits for none, so nothing is
  // claimed here.
  if (isOnline) expect(recorded).not.toHaveBeenCalled()

  await pass(5_000)
  expect(recorded).toHaveBeenCalled()
  // A missing position ends `record` before the command is run.
  expect(command).toHaveBeenCalledTimes(hasPosition ? 1 : 0)
  expect(selectHasLostLastStep(store.getState())).toBe(!hasPosition)
  expect(work.seen.filter(seen => /saved|submitted/.test(seen))).toEqual([])
})

it('runs one write at a time, under an overlay that the end of a synchronisation does not take away', async () => {
  position.lose()
  const work = openScreen({ isOnline: true })
  await pass(100)
  const command = vi.fn(registerZone)
  // Its `loading` ends while the write still waits for a position. The write's own operation then
  // keeps the overlay at `geo`.
  void work.guard.resync({ blocking: true })
  work.guard.handleSubmit(command)
  // Returns at once, because `isWriting` is set until the first write has ended.
  work.guard.handleSubmit(command)
  await pass(1_000)
  expect(work.guard.version).toBe(3)
  expect(work.guard.blockingStatus).toBe('geo')
  // Stands for whatever else listens to the back button. The layer of the running write must take
  // the press before it gets here.
  const leaveScreen = vi.fn(() => true)
  onTestFinished(onBackPress(leaveScreen))
  act(() => void fireEvent.keyDown(document, { key: 'Escape' }))
  expect(leaveScreen).not.toHaveBeenCalled()

  position.moveTo()
  await pass(1_000)
  expect(command).toHaveBeenCalledTimes(1)
  // No second `loading` is seen: the write began before the next drawing, and the operation added
  // last is the one shown.
  expect(work.seen.slice(3)).toEqual(['geo', 'submit', 'none', 'submitted'])
})

const seenInPane: string[] = []
function Pane() {
  // Focused and online, the pane synchronises by itself and fails beside the screen around it.
  const { ScreenGuardUI, blockingStatus } = useScreenGuard({ isFocused: true, isOnline: true })
  if (seenInPane.at(-1) !== blockingStatus) seenInPane.push(blockingStatus)
  return <ScreenGuardUI />
}

it('asks once for a screen and the pane in it', async () => {
  server.isDown = true
  const work = openScreen({ isOnline: true }, Pane)
  await pass(FAILED_SERIES_MS)
  expect(screen.getAllByRole('alertdialog')).toHaveLength(1)

  server.isDown = false
  // One press answers both guards, since `retryPrompt` passes the answer to all who wait.
  press('Retry')
  await pass(100)
  expect(question()).toBeNull()
  expect(work.seen).toEqual(['none', 'loading', 'error', 'loading', 'none'])
  expect(seenInPane).toEqual(work.seen)
})

it('says once how many changes were lost, to however many screens asked, and which to the one that wrote', async () => {
  const entityId = ZoneId.generate()
  const lost = { entityType: 'Barrel', entityId, error: { type: 'VersionConflict' } }
  // The same entity twice: the counter grows by 2, while a set of lost ids would hold one.
  server.conflicts = [lost, lost]
  const lostChanges = () => store.getState().sdk.syncConflictsCount
  const before = lostChanges()
  const onSubmitted = vi.fn()
  const work = openScreen({ isOnline: true, onSubmitted })
  // Runs beside the synchronisation on focus. Had each counted the conflicts for itself, the
  // counter would have grown by 4.
  void work.guard.syncNow()
  await pass(100)
  expect(lostChanges()).toBe(before + 2)

  server.conflicts = []
  work.guard.handleSubmit(() => {
    // Set only once the command runs, so that the loss belongs to the synchronisation after the
    // write and raises the counter from 2 to 3.
    server.conflicts = [lost]
    return registerZone()
  })
  await pass(100)
  expect(lostChanges()).toBe(before + 3)
  expect(onSubmitted).toHaveBeenCalledExactlyOnceWith(new Set([entityId]))
})
