/*
 * Feeds positions from the platform into the shared location state and lets a write wait for the
 * first usable one. `start` opens a run, asks for permission, and then stores what a quick request
 * and a watch bring. `wait` doesn't listen to the platform: it polls that state, so a fix stored
 * by another screen serves it too. The run object tells starts apart, and what comes back late
 * compares its own run with the current one before it touches the state. `stop` ends the run and
 * settles a pending wait.
 */
import { Debug } from '@/app/core/config'
import {
  type Coordinates,
  type LocationState,
  LocationStatus,
  setLocation,
  setLocationError,
  setLocationPending,
} from '@/app/core/store/locationSlice'
import { GeolocationError, GeolocationErrorType } from '@/app/platform/geolocation'
import { positioning } from '@/app/platform/positioning'
import { asyncResult, err, ok, type Result, type ResultAsync } from '@/domain/kernel'
import type { Capture } from '../crash-reports'
import { fakeCoordinates, getCurrentLocation, toGeolocationWithTimeOffset } from './location'

const WAIT_LIMIT_MS = 20_000
const CHECK_INTERVAL_MS = 500
const WATCH_INTERVAL_MS = 5_000
const QUICK_FIX = { withinMs: 3_000, maximumAgeMs: 50_000 }

type LocationAction = ReturnType<typeof setLocation | typeof setLocationError | typeof setLocationPending>

type Surroundings = {
  isPrecise: boolean
  getLocation: () => LocationState
  dispatch: (action: LocationAction) => void
  capture: Capture
}

/**
 * Without `endWatch` the run has no open watch yet.
 */
type Run = { endWatch?: () => void }
type Waiting = { outcome: Promise<Result<Coordinates, GeolocationError>>; giveUp: () => void }

export type PositionTracker = ReturnType<typeof createPositionTracker>

const log = Debug.logger('useGeolocation')

/** Follows the position for one screen. All screens write into the same location state. */
export const createPositionTracker = ({ isPrecise, getLocation, dispatch, capture }: Surroundings) => {
  // Every start gets a run of its own. What arrives for a run that is over is dropped.
  let run: Run | undefined
  let waiting: Waiting | undefined

  const endRun = () => {
    run?.endWatch?.()
    run = undefined
  }

  /** Positioning could not even begin. */
  const fail = (error: GeolocationError, section: string, ifLocationExists: boolean) => {
    log(`${section} failed`, error)
    endRun()
    capture(error, { section })
    dispatch(setLocationError({ error: GeolocationErrorType.UNKNOWN, ifLocationExists }))
  }

  /** Asks for the right to use positions, so that the question is out of the way before the first write. */
  const authorize = async () => {
    if (fakeCoordinates) return
    const allowed = await positioning.requestPermission()
    if (allowed.isOk() && allowed.value) return
    const error = allowed.isErr() ? allowed.error.type : GeolocationErrorType.PERMISSION_DENIED
    log('initGeolocation failed', error)
    dispatch(setLocationError({ error }))
  }

  // One tracker follows one run at a time, so a second start first ends the run before it.
  const start = async () => {
    endRun()
    const mine: Run = {}
    run = mine
    if (fakeCoordinates) {
      log('FAKE_GPS_COORDS is defined. Setting fake GPS geocoordinates', fakeCoordinates)
      return dispatch(setLocation({ coordinates: fakeCoordinates, timeOffsetMsec: 0, ifBetter: false }))
    }
    dispatch(setLocationPending())

    const allowed = await positioning.enableServices().andThen(positioning.requestPermission)
    // The question may stay open for long. If the screen has stopped or started again meanwhile,
    // this answer must not open a watch or store an error.
    if (run !== mine) return
    if (allowed.isErr()) return fail(allowed.error, 'initGeolocation', true)
    if (!allowed.value) {
      log('FINE_LOCATION permission request not granted')
      endRun()
      return dispatch(setLocationError({ error: GeolocationErrorType.PERMISSION_DENIED, ifLocationExists: true }))
    }

    // Not awaited, so the watch opens in the meantime and the earlier fix serves. A precise
    // tracker relies on the watch alone.
    if (!isPrecise) void takeQuickFix(mine)
    const watch = await positioning.watch({
      distanceMetres: isPrecise ? 5 : 50,
      intervalMs: WATCH_INTERVAL_MS,
      onFix(fix) {
        log('watchCurrentPosition', fix)
        if (run === mine) dispatch(setLocation(toGeolocationWithTimeOffset(fix, true)))
      },
      onError(error) {
        log('watchCurrentPosition error', error)
        if (run === mine) dispatch(setLocationError({ error: error.type }))
      },
    })
    if (watch.isErr()) return run === mine && fail(watch.error, 'watchPosition', false)
    // The run ended while its watch was being opened, when `endRun` had no `endWatch` to call.
    // Unless it is closed here, the watch would go on with nobody able to end it.
    if (run !== mine) return watch.value()
    mine.endWatch = watch.value
  }

  // A failure here leaves the location state alone, because the watch may still bring a fix.
  const takeQuickFix = async (mine: Run) => {
    const fix = await positioning.getQuickFix(QUICK_FIX)
    if (fix.isErr()) {
      log('getCurrentPosition error', fix.error)
      if (fix.error.type === GeolocationErrorType.UNKNOWN) capture(fix.error, { section: 'getCurrentPosition' })
      return
    }
    log('getCurrentPosition', fix.value)
    if (run === mine) dispatch(setLocation(toGeolocationWithTimeOffset(fix.value, true)))
  }

  /** Ends positioning. Whoever still waits for a fix learns that none will come. */
  const stop = () => {
    endRun()
    waiting?.giveUp()
  }

  const waitForFix = (): Waiting => {
    let settle!: (outcome: Result<Coordinates, GeolocationError>) => void
    const outcome = new Promise<Result<Coordinates, GeolocationError>>(resolve => {
      settle = resolve
    })
    const failWith = (type: GeolocationErrorType) => settle(err(new GeolocationError(type)))

    // Neither branch applies while the state is pending, and for a precise tracker a fix of 35 m
    // still reads as pending. Once the promise is settled, further calls change nothing.
    const check = () => {
      const { status, coordinates, error = GeolocationErrorType.UNKNOWN } = getCurrentLocation(getLocation(), isPrecise)
      if (status === LocationStatus.OK && coordinates) settle(ok(coordinates))
      if (status === LocationStatus.Failed) failWith(error)
    }
    const checks = setInterval(check, CHECK_INTERVAL_MS)
    const limit = setTimeout(() => {
      failWith(GeolocationErrorType.TIMEOUT)
      // Without a run, the next `wait` starts positioning anew.
      endRun()
    }, WAIT_LIMIT_MS)
    // A fix that is already stored answers at once instead of after 500 ms.
    check()

    // This runs as a microtask, after `wait` has stored the object, even if the first check
    // settles it. Clearing `waiting` any earlier would let `wait` put a settled one back.
    void outcome.then(() => {
      clearInterval(checks)
      clearTimeout(limit)
      waiting = undefined
    })
    return { outcome, giveUp: () => failWith(GeolocationErrorType.UNKNOWN) }
  }

  /** The first usable fix. After a time-out or a failure the next call starts positioning anew. */
  const wait = (): ResultAsync<Coordinates, GeolocationError> => {
    // A browser that was refused the position never asks again by itself.
    if (!run || getLocation().status === LocationStatus.Failed) void start()
    // `start` runs up to its first await before this line, so its pending action precedes the
    // first check and an old failure doesn't end the new wait. Writes that overlap share one wait
    // and its limit: one that joins after 15 seconds has 5 left.
    const current = waiting ?? waitForFix()
    waiting = current
    return asyncResult(() => current.outcome)
  }

  return { authorize, start, stop, wait }
}
