/*
 * Gives positions in the browser, from the simulated source while that is in use and otherwise
 * from the Geolocation API. Each call chooses its source anew and hands over to it. The browser's
 * callbacks and error codes become the same fixes and errors that the handset gives.
 */
import { errAsync, okAsync, ResultAsync } from '@/domain/kernel'
import { GeolocationError, GeolocationErrorType, type PositionFix, type Positioning } from './geolocation'
import { simulatedPosition } from './simulated/position'

const toFix = ({ coords, timestamp }: GeolocationPosition): PositionFix => ({
  latitude: coords.latitude,
  longitude: coords.longitude,
  accuracy: coords.accuracy,
  timestampMs: timestamp,
})

/**
 * The numbers are the codes that the Geolocation API defines for its errors.
 */
const TYPES: Record<number, GeolocationErrorType> = {
  1: GeolocationErrorType.PERMISSION_DENIED,
  2: GeolocationErrorType.POSITION_UNAVAILABLE,
  3: GeolocationErrorType.TIMEOUT,
}
/**
 * Anything thrown without a code is looked up as 0, which has no entry, and so becomes UNKNOWN.
 */
const toGeolocationError = (thrown: unknown) =>
  new GeolocationError(
    TYPES[(thrown as Partial<GeolocationPositionError>).code ?? 0] ?? GeolocationErrorType.UNKNOWN,
    thrown,
  )

const attempt = <T>(step: () => Promise<T>) => ResultAsync.fromPromise(step(), toGeolocationError)

/** The positions of the device that the browser runs on. */
const ownPosition: Positioning = {
  enableServices: () => okAsync(undefined),

  // The browser asks by itself at the first position.
  requestPermission: () =>
    attempt(async () => (await navigator.permissions.query({ name: 'geolocation' })).state !== 'denied'),

  getQuickFix: ({ withinMs, maximumAgeMs }) =>
    attempt(
      () =>
        new Promise<GeolocationPosition>((resolve, reject) => {
          // The browser itself keeps both limits: it may answer with a stored position of that
          // age, and reports code 3 when time runs out.
          navigator.geolocation.getCurrentPosition(resolve, reject, { timeout: withinMs, maximumAge: maximumAgeMs })
        }),
    ).map(toFix),

  // A browser reports every movement and knows no distance filter.
  watch: ({ onFix, onError }) => {
    // A refusal by the person arrives later through `onError`. Only a call that throws at once is
    // caught here.
    try {
      const id = navigator.geolocation.watchPosition(
        position => onFix(toFix(position)),
        error => onError(toGeolocationError(error)),
        { enableHighAccuracy: true },
      )
      return okAsync(() => navigator.geolocation.clearWatch(id))
    } catch (thrown) {
      return errAsync(toGeolocationError(thrown))
    }
  },
}

/**
 * A watch that is running stays with the source it began with; a switch counts from the next call.
 */
const source = () => (simulatedPosition.isInUse() ? simulatedPosition.positioning : ownPosition)

export const positioning: Positioning = {
  enableServices: () => source().enableServices(),
  requestPermission: () => source().requestPermission(),
  getQuickFix: limits => source().getQuickFix(limits),
  watch: watch => source().watch(watch),
}
