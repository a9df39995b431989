export { getCurrentLocation, HIGH_ACCURACY_THRESHOLD, isGeolocationPrecise, toGeometryPointCoords } from './location'
export * from './locationSelectors'
export { useGeolocation } from './useGeolocation'
