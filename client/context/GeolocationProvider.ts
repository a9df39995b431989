/*
 * Keeps one position for the whole process: getCurrentLocation gives whatever setCurrentLocation
 * was last handed, with no check of its age, and undefined before the first call.
 */
import type { Position } from '@/domain/kernel'

/** Holds the last accepted position, which goes into every event. */
export class GeolocationProvider {
  private static instance?: GeolocationProvider = undefined
  private currentLocation?: Position = undefined

  static getInstance(): GeolocationProvider {
    GeolocationProvider.instance ??= new GeolocationProvider()
    return GeolocationProvider.instance
  }

  setCurrentLocation(position: Position): void {
    this.currentLocation = position
  }

  getCurrentLocation(): Position | undefined {
    return this.currentLocation
  }
}
