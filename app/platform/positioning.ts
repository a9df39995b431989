/*
 * Gives positions through expo-location, with failures turned into a GeolocationError instead of a
 * rejection. A quick fix tries the last known position first and then asks for a new one against
 * the clock, while a watch keeps reporting until the function it gave is called. Both pass their
 * positions through `toFix`. The one state kept here is the open permission question.
 */
import * as Location from 'expo-location'
import { asyncResult, err, ok, ResultAsync, sleep } from '@/domain/kernel'
import { GeolocationError, GeolocationErrorType, type PositionFix, type Positioning } from './geolocation'

/**
 * An unknown accuracy counts as infinitely bad, so no limit on accuracy can let it through by
 * mistake.
 */
const toFix = ({ coords, timestamp }: Location.LocationObject): PositionFix => ({
  latitude: coords.latitude,
  longitude: coords.longitude,
  accuracy: coords.accuracy ?? Number.POSITIVE_INFINITY,
  timestampMs: timestamp,
})

/**
 * Errors are told apart by parts of their code; one without a code becomes UNKNOWN.
 */
const toGeolocationError = (thrown: unknown) => {
  const { code = '' } = thrown as { code?: string }
  if (code.includes('UNAUTHORIZED')) return new GeolocationError(GeolocationErrorType.PERMISSION_DENIED, thrown)
  if (/UNAVAILABLE|UNSATISFIED|LOCATION_UNKNOWN/.test(code)) {
    return new GeolocationError(GeolocationErrorType.POSITION_UNAVAILABLE, thrown)
  }
  return new GeolocationError(GeolocationErrorType.UNKNOWN, thrown)
}

const attempt = <T>(step: () => Promise<T>) => ResultAsync.fromPromise(step(), toGeolocationError)

let permissionQuestion: Promise<Location.LocationPermissionResponse> | undefined

/** Screens that ask while the question is open share its answer, or the person would be asked twice. */
const askForPermission = () => {
  // Cleared on failure too, so that a later call asks afresh instead of getting an old answer.
  permissionQuestion ??= Location.requestForegroundPermissionsAsync().finally(() => {
    permissionQuestion = undefined
  })
  return permissionQuestion
}

export const positioning: Positioning = {
  enableServices: () =>
    attempt(async () => {
      if (!(await Location.hasServicesEnabledAsync())) await Location.enableNetworkProviderAsync()
    }),

  // The system may grant a rough position only, which is of no use to a record.
  requestPermission: () =>
    attempt(askForPermission).map(({ granted, android }) => granted && android?.accuracy === 'fine'),

  getQuickFix: ({ withinMs, maximumAgeMs }) =>
    asyncResult(async () => {
      const known = await attempt(() => Location.getLastKnownPositionAsync({ maxAge: maximumAgeMs }))
      // No known position, or a failed look for one, is no error yet: a new position is asked for.
      if (known.isOk() && known.value) return ok(toFix(known.value))

      // Or a handset that goes by satellites alone would ask, each time, whether to change that.
      const options = { accuracy: Location.Accuracy.Balanced, mayShowUserSettingsDialog: false }
      const inTime = attempt(() => Location.getCurrentPositionAsync(options))
      // The clock starts only here, after the look for a known position. Losing the race doesn't
      // cancel the request; its late answer is just dropped.
      const tooLate = sleep(withinMs).then(() => err(new GeolocationError(GeolocationErrorType.TIMEOUT)))
      return Promise.race([inTime.map(toFix), tooLate])
    }),

  watch: ({ distanceMetres, intervalMs, onFix, onError }) =>
    attempt(() =>
      Location.watchPositionAsync(
        {
          accuracy: Location.Accuracy.Highest,
          distanceInterval: distanceMetres,
          timeInterval: intervalMs,
          mayShowUserSettingsDialog: false,
        },
        position => onFix(toFix(position)),
        reason => onError(new GeolocationError(GeolocationErrorType.POSITION_UNAVAILABLE, new Error(reason))),
      ),
    ).map(subscription => () => subscription.remove()),
}
