import { readFileSync } from 'node:fs'
import type { Disk } from './Disk'
import { Bluetooth } from './native/bluetooth'
import { cryptoModules } from './native/crypto'
import { expoModules, getViewConfig } from './native/expo'
import { createExpoClasses } from './native/expoCore'
import { NativeModules } from './native/NativeModules'
import { fetchModule, type Network } from './native/network'
import { NfcReader } from './native/nfc'
import { reactNativeModules } from './native/reactNative'
import { sqliteModule } from './native/sqlite'
import { type NativeFunction, ScriptEngine } from './ScriptEngine'
import { Window } from './Window'

interface Surroundings {
  /** The file of the Android application's script. */
  bundle: string
  disk: Disk
  network: Network
  onError(error: string): void
  /** The application asks to be started anew. */
  onReload(): void
}

type Entry = Record<string, NativeFunction>

/** The Android application while it runs: its script between native modules and a window. */
export class Application {
  readonly window = new Window()
  readonly nfc = new NfcReader()
  readonly bluetooth = new Bluetooth()
  private readonly engine: ScriptEngine
  /** What the system may call in the script. */
  private readonly entries = new Map<string, () => Entry>()

  constructor({ bundle, disk, network, onError, onReload }: Surroundings) {
    const engine = new ScriptEngine(error => onError(describe(error)))
    this.engine = engine
    const expoClasses = createExpoClasses()
    const expo = engine.give(expoClasses) as object
    const modules = new NativeModules(engine, expoClasses.NativeModule.prototype, {
      ...reactNativeModules(disk, network, engine),
      ...expoModules,
      ...cryptoModules(expoClasses, disk),
      ...sqliteModule(expoClasses, disk),
      ...fetchModule(expoClasses, network),
      NfcManager: this.nfc.module,
      RNBluetoothClassic: this.bluetooth.module,
    })
    engine.define({
      RN$Bridgeless: true,
      // Packages ask here for native views that may be missing, and these are.
      RN$LegacyInterop_UIManager_getConstants: engine.give(() => ({})),
      RN$LegacyInterop_UIManager_getConstantsForViewManager: () => null,
      RN$registerCallableModule: (name: string, get: () => Entry) => this.entries.set(name, get),
      __turboModuleProxy: modules.find,
      nativeModuleProxy: modules.byName,
      nativeFabricUIManager: engine.give(this.window.uiManager),
      nativeLoggingHook() {},
      expo: Object.assign(expo, {
        modules: modules.byName,
        getViewConfig: engine.give(getViewConfig),
        reloadAppAsync: engine.give(async () => onReload()),
      }),
    })
    network.onChange = () => this.call('RCTDeviceEventEmitter', 'emit', 'netInfo.networkStatusDidChange', network.state)
    engine.run(readFileSync(bundle, 'utf8'), bundle)
    this.call('AppRegistry', 'runApplication', 'main', { rootTag: 1, initialProps: {}, fabric: true })
  }

  close() {
    this.engine.stop()
  }

  private call(entry: string, method: string, ...values: unknown[]) {
    const target = this.entries.get(entry)?.()
    this.engine.call((...given) => target?.[method]?.(...given), ...values)
  }
}

const FRAMES = 8

/** An error as it was thrown, or as React Native reports it: with a list of frames in the place of a text. */
function describe(error: unknown): string {
  const { message = String(error), stack } = error as { message?: string; stack?: string | { methodName: string }[] }
  const frames = Array.isArray(stack) ? stack.map(({ methodName }) => methodName) : stack?.match(/(?<= at )\S+/g)
  return `${message.split('\n')[0]} (${frames?.slice(0, FRAMES).join(' < ')})`
}
