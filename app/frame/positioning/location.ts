import { FAKE_GPS_COORDS } from '@/app/core/config'
import { type Coordinates, type LocationFix, type LocationState, LocationStatus } from '@/app/core/store/locationSlice'
import type { GeolocationErrorType, PositionFix } from '@/app/platform/geolocation'
import type { Position } from '@/domain/kernel'

/** A radius in metres. */
export const HIGH_ACCURACY_THRESHOLD = 20

export const isGeolocationPrecise = (accuracy: number): boolean => accuracy <= HIGH_ACCURACY_THRESHOLD

const [longitude = 0, latitude = 0] = FAKE_GPS_COORDS ?? []

/** The position that the configuration gives in place of the real one. */
export const fakeCoordinates: Coordinates | undefined = FAKE_GPS_COORDS && {
  latitude,
  longitude,
  accuracy: HIGH_ACCURACY_THRESHOLD,
  isPrecise: true,
}

/** The first fix of some phones lies years back, until they have heard the date from the satellites. */
const EARLIEST_FIX_MS = Date.UTC(2026, 0)

export const toGeolocationWithTimeOffset = (fix: PositionFix, ifBetter = false): LocationFix => ({
  coordinates: {
    latitude: fix.latitude,
    longitude: fix.longitude,
    accuracy: fix.accuracy,
    isPrecise: isGeolocationPrecise(fix.accuracy),
  },
  timeOffsetMsec: fix.timestampMs < EARLIEST_FIX_MS ? undefined : fix.timestampMs - Date.now(),
  ifBetter,
})

export const toGeometryPointCoords = (coordinates: Coordinates | undefined): Position | undefined =>
  coordinates && [coordinates.longitude, coordinates.latitude]

type CurrentLocation = { status: LocationStatus; coordinates?: Coordinates; error?: GeolocationErrorType }

/** The location as a write sees it. Where it must be precise, a rough fix counts as none yet. */
export const getCurrentLocation = (
  { status, coordinates, error }: LocationState,
  isPreciseOnly = false,
): CurrentLocation => {
  if (fakeCoordinates) return { status: LocationStatus.OK, coordinates: fakeCoordinates }
  if (isPreciseOnly && status === LocationStatus.OK && !coordinates?.isPrecise)
    return { status: LocationStatus.Pending }
  return { status, coordinates, error }
}
