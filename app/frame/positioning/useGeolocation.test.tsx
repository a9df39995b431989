/*
 * Tests the hook against a store with the app's root reducer and a simulated position, under fake
 * timers. `openScreen` mounts the hook, and its `write` returns an object that stays empty until
 * the wait ends, so a test moves the position, lets time `pass` and then looks at what was noted.
 * The simulated position is shared by the tests and is therefore reset before each.
 */
import { configureStore } from '@reduxjs/toolkit'
import { act, cleanup, renderHook } from '@testing-library/react'
import type { ReactNode } from 'react'
import { Provider } from 'react-redux'
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { rootReducer } from '@/app/core/store/rootState'
import { GeolocationError, GeolocationErrorType } from '@/app/platform/geolocation'
import { simulatedPosition as position } from '@/app/platform/simulated/position'
import { okAsync } from '@/domain/kernel'
import { useGeolocation } from './useGeolocation'

beforeEach(() => {
  vi.useFakeTimers()
  position.moveTo()
  position.allow(true)
})
afterEach(() => {
  // Unmounting runs the hook's `stop`, so no watch is carried into the next test.
  cleanup()
  vi.useRealTimers()
})

/**
 * The async variant also lets promises settle, so `pass(0)` is enough to get through permission
 * and the opening of the watch.
 */
const pass = (milliseconds: number) => act(() => vi.advanceTimersByTimeAsync(milliseconds))

const openScreen = (isPrecise = false) => {
  const store = configureStore({ reducer: rootReducer })
  const wrapper = ({ children }: { children: ReactNode }) => <Provider store={store}>{children}</Provider>
  const { result, unmount } = renderHook(() => useGeolocation(isPrecise), { wrapper })

  /** Waits for a fix, and notes how the wait ended. */
  const write = () => {
    const noted: { accuracy?: number; error?: GeolocationErrorType } = {}
    void result.current.wait().match(
      ({ accuracy }) => Object.assign(noted, { accuracy }),
      ({ type }) => Object.assign(noted, { error: type }),
    )
    return noted
  }
  return { ...result.current, write, unmount, location: () => store.getState().location }
}

it('lets a write go on with the first fix, and dates the clock by it', async () => {
  position.lose()
  const screen = openScreen()
  void screen.start()
  const written = screen.write()
  await pass(3_000)
  expect(written).toEqual({})

  position.moveTo({ accuracy: 12, timestampMs: Date.now() - 30_000 })
  // This rougher fix arrives before the next check, yet replaces neither the 12 m nor the offset
  // of 30 seconds.
  position.moveTo({ accuracy: 40 })
  await pass(500)
  expect(written).toEqual({ accuracy: 12 })
  expect(screen.location().timeOffsetMsec).toBe(-30_000)
})

it('takes the place from a fix of years ago, and the time from the next one', async () => {
  // A date before the earliest plausible one gives coordinates but no time offset.
  position.moveTo({ accuracy: 8, timestampMs: Date.parse('2007-05-09') })
  const screen = openScreen()
  void screen.start()
  const written = screen.write()
  await pass(500)
  expect(written).toEqual({ accuracy: 8 })
  expect(screen.location().timeOffsetMsec).toBeUndefined()

  // The rougher fix leaves the 8 m in place and only fills in the missing offset.
  position.moveTo({ accuracy: 40, timestampMs: Date.now() - 2_000 })
  expect(screen.location()).toMatchObject({ coordinates: { accuracy: 8 }, timeOffsetMsec: -2_000 })
})

it('takes no rough fix where it must be precise', async () => {
  position.moveTo({ accuracy: 35 })
  const screen = openScreen(true)
  void screen.start()
  const written = screen.write()
  // 35 m is above the threshold of 20, so the write still waits, well within its limit. The
  // threshold itself counts as precise, as the next fix shows.
  await pass(5_000)
  expect(written).toEqual({})
  position.moveTo({ accuracy: 20 })
  await pass(500)
  expect(written).toEqual({ accuracy: 20 })
})

it('gives up after 20 seconds, and looks anew at the next write', async () => {
  position.lose()
  const screen = openScreen()
  void screen.start()
  const indoors = screen.write()
  await pass(20_000)
  expect(indoors).toEqual({ error: GeolocationErrorType.TIMEOUT })

  const outdoors = screen.write()
  position.moveTo({ accuracy: 8 })
  await pass(500)
  expect(outdoors).toEqual({ accuracy: 8 })
})

it('asks again after a refusal that has ended the watch, as in a browser', async () => {
  // Only the first watch refuses. It still returns a handle, so the run lives on, and it is the
  // failed status that makes the next write start again.
  vi.spyOn(position.positioning, 'watch').mockImplementationOnce(({ onError }) => {
    onError(new GeolocationError(GeolocationErrorType.PERMISSION_DENIED))
    return okAsync(() => {})
  })
  position.lose()
  const screen = openScreen()
  void screen.start()
  await pass(0)
  expect(screen.location().status).toBe('Failed')

  position.moveTo({ accuracy: 8 })
  const written = screen.write()
  await pass(500)
  expect(written).toEqual({ accuracy: 8 })
})

it('keeps a good fix when positioning fails later, but not when the person forbids it', async () => {
  const screen = openScreen()
  void screen.start()
  await pass(0)
  position.fail(GeolocationErrorType.POSITION_UNAVAILABLE)
  expect(screen.location().status).toBe('OK')

  position.allow(false)
  void screen.start()
  await pass(0)
  // The refusal has ended the run, so this write starts positioning once more and is refused
  // again.
  const written = screen.write()
  await pass(500)
  expect(written).toEqual({ error: GeolocationErrorType.PERMISSION_DENIED })
})

it('ends with its screen: no watch is left behind, and nobody waits for ever', async () => {
  // The permission question stays open, so `start` is still awaiting it when the screen goes.
  position.allow(undefined)
  const screen = openScreen()
  void screen.start()
  const written = screen.write()
  screen.unmount()
  await pass(0)
  expect(written).toEqual({ error: GeolocationErrorType.UNKNOWN })

  // The late permission meets a run that is over, so no watch opens and the new position isn't
  // stored.
  position.allow(true)
  await pass(0)
  position.moveTo()
  expect(screen.location().status).toBe('Pending')
})
