/*
 * Answers for Expo's smaller modules with fixed values: permissions are granted and the position
 * stays the same. Arguments pass through the checks of `expoCore` or a list, so that a wrong call
 * fails here too. `getViewConfig` describes a module's view from the table of its props and
 * events.
 */
import { WrongCall } from '../ScriptEngine'
import { type ExpoClasses, record, text } from './expoCore'

type Module = InstanceType<ExpoClasses['NativeModule']>

const permission = { granted: true, status: 'granted', canAskAgain: true, expires: 'never' }
const coords = { longitude: 11.5, latitude: 3.5, accuracy: 8, altitude: 640, altitudeAccuracy: 5, heading: 0, speed: 0 }
/**
 * A function, so that every position carries the time at which it was asked for.
 */
const position = () => ({ coords, timestamp: Date.now(), mocked: false })

/** From `DEFAULT` to `LANDSCAPE_RIGHT`. */
const ORIENTATION_LOCKS: unknown[] = [0, 1, 2, 3, 4, 5, 6, 7]

/** Expo's smaller modules. The handset lies still under a clear sky, and its owner allows everything. */
export const expoModules = {
  ExponentConstants: { manifest: undefined, name: undefined, appOwnership: undefined },
  ExpoAsset: { downloadAsync: async (uri: unknown) => uri },
  ExpoCamera: { ViewPrototypes: {}, getCameraPermissionsAsync: async () => permission },
  ExpoFontLoader: { getLoadedFonts: () => [], loadAsync: async () => {} },
  ExpoKeepAwake: { activate: async () => {}, deactivate: async () => {} },
  ExpoLocation: {
    hasServicesEnabledAsync: async () => true,
    requestForegroundPermissionsAsync: async () => ({ ...permission, android: { accuracy: 'fine' } }),
    // `record` throws or gives an object, which is truthy, so the result is null: no earlier
    // position is known.
    getLastKnownPositionAsync: async (options: unknown) => record(options) && null,
    getCurrentPositionAsync: async (options: unknown) => record(options) && position(),
    // Needs `this` to emit, hence no arrow function. It tells the position once, before its
    // promise resolves, and there is nothing left for the removal to stop.
    async watchPositionImplAsync(this: Module, watchId: number, options: unknown) {
      record(options)
      this.emit('Expo.locationChanged', { watchId, location: position() })
    },
    removeWatchAsync: async () => {},
  },
  ExpoScreenOrientation: {
    async lockAsync(lock: unknown) {
      if (!ORIENTATION_LOCKS.includes(lock)) throw new WrongCall(`Android has no orientation lock ${lock}`)
    },
  },
}

/** The views of Expo's modules, with what they take and tell. */
const views: Record<string, { props: string[]; events: string[] }> = {
  ExpoCamera: {
    props: ['facing', 'flashMode', 'enableTorch', 'zoom', 'mode', 'barcodeScannerSettings', 'barcodeScannerEnabled'],
    events: ['onCameraReady', 'onMountError', 'onBarcodeScanned', 'onPictureSaved'],
  },
}

/**
 * Turns `onCameraReady` into the event `topCameraReady`, registered under its first name. A module
 * without an entry in `views` gives undefined.
 */
export function getViewConfig(module: unknown) {
  const view = views[text(module)]
  return (
    view && {
      validAttributes: Object.fromEntries(view.props.map(name => [name, true])),
      directEventTypes: Object.fromEntries(
        view.events.map(name => [name.replace(/^on/, 'top'), { registrationName: name }]),
      ),
    }
  )
}
