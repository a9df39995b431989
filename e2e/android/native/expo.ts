import { type ExpoClasses, record } from './expoCore'

type Module = InstanceType<ExpoClasses['NativeModule']>

const permission = { granted: true, status: 'granted', canAskAgain: true, expires: 'never' }
const coords = { longitude: 11.5, latitude: 3.5, accuracy: 8, altitude: 640, altitudeAccuracy: 5, heading: 0, speed: 0 }
const position = () => ({ coords, timestamp: Date.now(), mocked: false })

/** Expo's smaller modules. The handset lies still under a clear sky, and its owner allows everything. */
export const expoModules = {
  ExponentConstants: { manifest: undefined, name: undefined, appOwnership: undefined },
  ExpoAsset: { downloadAsync: async (uri: unknown) => uri },
  ExpoFontLoader: { getLoadedFonts: () => [], loadAsync: async () => {} },
  ExpoKeepAwake: { activate: async () => {}, deactivate: async () => {} },
  ExpoLocation: {
    hasServicesEnabledAsync: async () => true,
    requestForegroundPermissionsAsync: async () => ({ ...permission, android: { accuracy: 'fine' } }),
    getLastKnownPositionAsync: async (options: unknown) => record(options) && null,
    getCurrentPositionAsync: async (options: unknown) => record(options) && position(),
    async watchPositionImplAsync(this: Module, watchId: number, options: unknown) {
      record(options)
      this.emit('Expo.locationChanged', { watchId, location: position() })
    },
    removeWatchAsync: async () => {},
  },
}
