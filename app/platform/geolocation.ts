import { type ResultAsync, RuntimeError } from '@/domain/kernel'

export const GeolocationErrorType = { UNKNOWN: 0, PERMISSION_DENIED: 1, POSITION_UNAVAILABLE: 2, TIMEOUT: 3 } as const
export type GeolocationErrorType = (typeof GeolocationErrorType)[keyof typeof GeolocationErrorType]

export class GeolocationError extends RuntimeError {
  constructor(
    readonly type: GeolocationErrorType,
    cause?: unknown,
  ) {
    super('Failed to detect geolocation', { type, cause })
  }
}

/** One position as the satellites gave it. The accuracy is a radius in metres. */
export type PositionFix = { latitude: number; longitude: number; accuracy: number; timestampMs: number }

type PositionWatch = {
  /** The next fix comes once the handset has moved this far. */
  distanceMetres: number
  intervalMs: number
  onFix: (fix: PositionFix) => void
  onError: (error: GeolocationError) => void
}

/** What the handset knows of where it is. A failure of type UNKNOWN is a fault of the platform, not of the place. */
export interface Positioning {
  /** Offers to switch the system's location services on, when they are off. */
  enableServices(): ResultAsync<void, GeolocationError>
  /** Asks for exact positions, when they are not allowed yet. False when the person refuses. */
  requestPermission(): ResultAsync<boolean, GeolocationError>
  /** A rough fix at once: one that is still remembered, or else whatever comes within the time. */
  getQuickFix(limits: { withinMs: number; maximumAgeMs: number }): ResultAsync<PositionFix, GeolocationError>
  /** Follows the position. Gives the function that ends it. */
  watch(watch: PositionWatch): ResultAsync<() => void, GeolocationError>
}
