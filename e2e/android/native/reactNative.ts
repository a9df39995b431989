/*
 * Answers in place of React Native's native side on an emulated phone, with a table of modules
 * under their native names. Most replies are fixed values; storage works on the disk's
 * preferences, connection state is read from the network, and errors and microtasks go through the
 * script engine. Listeners are accepted and dropped, so a change is not announced through these
 * modules and is seen only when asked for.
 */
import type { Disk } from '../Disk'
import type { NativeFunction, ScriptEngine } from '../ScriptEngine'
import type { Network } from './network'

/**
 * Physical pixels. Divided by scale they give the frame below, rounded up: 1080 / 2.625 is about
 * 411.4, so 412, and 2340 / 2.625 about 891.4, so 892. Scale is densityDpi / 160, so these numbers
 * must change together.
 */
const pixels = { width: 1080, height: 2340, scale: 2.625, fontScale: 1, densityDpi: 420 }
const insets = { top: 24, bottom: 48, left: 0, right: 0 }
const frame = { x: 0, y: 0, width: 412, height: 892 }
const BUTTON_HEIGHT = 48

/** React Native's own modules, and those of the packages that are made in its way. */
export const reactNativeModules = ({ preferences }: Disk, network: Network, engine: ScriptEngine) => ({
  PlatformConstants: { getConstants: () => ({ Version: 35, Release: '15', isTesting: false, uiMode: 'normal' }) },
  SourceCode: { getConstants: () => ({ scriptURL: 'assets://index.android.bundle' }) },
  I18nManager: { getConstants: () => ({ isRTL: false, doLeftAndRightSwapInRTL: true, localeIdentifier: 'en_US' }) },
  DeviceInfo: {
    getConstants: () => ({
      Dimensions: { windowPhysicalPixels: pixels, screenPhysicalPixels: pixels },
      isEdgeToEdge: true,
    }),
  },
  StatusBarManager: { getConstants: () => ({ HEIGHT: insets.top, DEFAULT_BACKGROUND_COLOR: 0 }) },
  RNCSafeAreaContext: { getConstants: () => ({ initialWindowMetrics: { insets, frame } }) },
  Appearance: { getColorScheme: () => 'light', addListener() {} },
  AppState: {
    getConstants: () => ({ initialAppState: 'active' }),
    getCurrentAppState: (done: NativeFunction) => done({ app_state: 'active' }),
    addListener() {},
  },
  PermissionsAndroid: {
    requestMultiplePermissions: async (names: string[]) =>
      Object.fromEntries(Array.from(names, name => [name, 'granted'])),
  },
  ExceptionsManager: { reportException: engine.onError },

  NativePerformanceCxx: { now: () => performance.now() },
  NativeMicrotasksCxx: { queueMicrotask: engine.run('run => void Promise.resolve().then(run)', 'microtasks') },
  // A package makes one when it loads, to see whether it can.
  BlobModule: { getConstants: () => ({ BLOB_URI_SCHEME: 'content', BLOB_URI_HOST: null }), createFromParts() {} },

  NativeDOMCxx: {
    linkRootNode: () => ({}),
    setNativeProps() {},
    // Nothing is laid out here: whatever is asked for has the size of a wide button.
    measure: (_view: unknown, tell: NativeFunction) => tell(0, 0, frame.width, BUTTON_HEIGHT, 0, 0),
    // Tells four values where measure tells six; the size has to agree in both.
    measureInWindow: (_view: unknown, tell: NativeFunction) => tell(0, 0, frame.width, BUTTON_HEIGHT),
  },
  NativeAnimatedModule: {
    queueAndExecuteBatchedOperations: undefined,
    // Plays no frames: a finite animation reports its end at once, with its target as the value.
    // An endless one (-1) never calls done.
    startAnimatingNode(_id: number, _node: number, { iterations, toValue }: Animation, done: NativeFunction) {
      const isEndless = iterations === -1
      if (!isEndless) done({ finished: true, value: toValue })
    },
  },
  RNGestureHandlerModule: { install: () => true },

  RNCAsyncStorage: {
    // The error comes first in the callback, then pairs in the order of the keys. An unknown key
    // gives null, not undefined.
    multiGet: (keys: string[], done: NativeFunction) =>
      done(
        null,
        Array.from(keys, key => [key, preferences.get(key) ?? null]),
      ),
    multiSet: (pairs: [string, string][], done: NativeFunction) => {
      for (const [key, value] of pairs) preferences.set(key, value)
      done(null)
    },
    multiRemove: (keys: string[], done: NativeFunction) => {
      for (const key of keys) preferences.delete(key)
      done(null)
    },
  },
  RNCNetInfo: { configure() {}, getCurrentState: async () => network.state, addListener() {} },
})

interface Animation {
  iterations?: number
  toValue?: number
}
