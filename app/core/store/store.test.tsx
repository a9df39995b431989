/*
 * Runs the real store with its middleware and looks at the state, the client's providers and the
 * device. The tests share that one store and depend on their order: what one leaves behind is
 * where the next begins. The clock test counts on a fix that the test before it dispatched.
 */
import { beforeAll, expect, it, vi } from 'vitest'
import { sendCrashReports } from '@/app/platform/crashReports'
import { GeolocationErrorType } from '@/app/platform/geolocation'
import { DatetimeProvider, GeolocationProvider } from '@/client'
import { errAsync } from '@/domain/kernel'
import { deviceStore } from '../session'
import { enterField, LocationStatus, leaveField, setLocation, setLocationError, setLocationPending, store } from '.'

/**
 * The longitude repeats the accuracy, so the stamped place tells which fix reached the client.
 */
const fix = (accuracy: number, timeOffsetMsec: number, ifBetter = true) =>
  setLocation({
    coordinates: { longitude: accuracy, latitude: 4, accuracy, isPrecise: true },
    timeOffsetMsec,
    ifBetter,
  })
const heldAccuracy = () => store.getState().location.coordinates?.accuracy
const stampedPlace = () => GeolocationProvider.getInstance().getCurrentLocation()

/**
 * Spies before the first fix is dispatched, since the clock test looks at the calls of the whole
 * run.
 */
const correct = vi.spyOn(DatetimeProvider.getInstance(), 'setTimeCorrection')
beforeAll(() => void store.dispatch(setLocationError({ error: GeolocationErrorType.TIMEOUT })))

it('keeps the best fix, and lets the client stamp events with it', () => {
  store.dispatch(fix(12, -30_000))
  // A radius of 30 is worse than the 12 that is held, so these coordinates are dropped. The offset
  // 5 is dropped too, because -30000 is already set.
  store.dispatch(fix(30, 5))
  expect(heldAccuracy()).toBe(12)
  store.dispatch(fix(12, 5))
  // With ifBetter false even the worse radius of 40 replaces the 12.
  store.dispatch(fix(40, 5, false))
  expect(heldAccuracy()).toBe(40)
  expect(stampedPlace()).toEqual([40, 4])

  // Without ifLocationExists an error leaves a good fix alone.
  store.dispatch(setLocationError({ error: GeolocationErrorType.TIMEOUT }))
  expect(store.getState().location.status).toBe(LocationStatus.OK)
  store.dispatch(setLocationError({ error: GeolocationErrorType.PERMISSION_DENIED, ifLocationExists: true }))
  expect(store.getState().location.status).toBe(LocationStatus.Failed)
  expect(heldAccuracy()).toBeUndefined()
  // The error above removed the coordinates, so there is nothing to compare with and a radius of
  // 50 is accepted.
  store.dispatch(fix(50, 5))
  expect(heldAccuracy()).toBe(50)
})

it('corrects the clock by the first fix alone', () => {
  // Going back to pending drops the coordinates but keeps the offset, so the 77 below changes
  // nothing.
  store.dispatch(setLocationPending())
  store.dispatch(fix(3, 77))
  expect(correct.mock.calls).toEqual([[-30_000]])
})

it('remembers on the device whether the driver is in the field', async () => {
  const stored = async () => (await deviceStore.read(['is_in_field']))._unwrapOrThrow()
  store.dispatch(enterField())
  expect(store.getState().app).toMatchObject({ isInField: true, themeType: 'field' })
  expect(await stored()).toEqual({ is_in_field: 'true' })
  // Leaving the field leaves no entry behind, rather than the text 'false'.
  store.dispatch(leaveField())
  expect(store.getState().app).toMatchObject({ isInField: false, themeType: 'facility' })
  expect(await stored()).toEqual({})
})

it('reports what the device could not store', async () => {
  const send = vi.fn()
  sendCrashReports(send)
  const full = new Error('The storage is full')
  vi.spyOn(deviceStore, 'write').mockReturnValueOnce(errAsync(full))
  store.dispatch(enterField())
  // The failure arrives after the dispatch has returned, so the test has to wait for the report.
  await vi.waitFor(() => expect(send).toHaveBeenCalledOnce())
  expect(send.mock.lastCall).toMatchObject([{ value: full, contexts: { context: { section: 'isInField' } } }])
})
