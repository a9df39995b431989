import { type ScriptEngine, WrongCall } from '../ScriptEngine'

/** Not in our releases. Packages look whether they are there. */
const absent = [
  ...['EXDevLauncher', 'ExpoGo', 'ExpoUpdates', 'NativeModulesProxy', 'NativeUnimoduleProxy'],
  ...['PlatformLocalStorage', 'RNC_AsyncSQLiteDBStorage', 'RNVectorIconsManager', 'RNVectorIconsModule'],
]

/** Beyond their stand-ins these do nothing that a journey could notice. The feature flags keep their defaults. */
const silent = [
  ...['NativeAnimatedModule', 'NativeReactNativeFeatureFlagsCxx', 'RNGestureHandlerModule'],
  ...['SoundManager', 'StatusBarManager'],
]

/** Finds native modules for the application. What has no stand-in fails when it is called, and says its name. */
export class NativeModules {
  private readonly given = new Map<string, object>()
  readonly byName = new Proxy({}, { get: (_, name) => this.find(String(name)) })

  constructor(
    private readonly engine: ScriptEngine,
    /** What every module can do. */
    private readonly base: object,
    private readonly standIns: Record<string, object>,
  ) {}

  readonly find = (name: string): object | null => {
    if (absent.includes(name)) return null
    const module = this.given.get(name) ?? this.give(name)
    this.given.set(name, module)
    return module
  }

  private give(name: string): object {
    const standIn = this.engine.give(this.standIns[name] ?? {}) as Record<string | symbol, unknown>
    Object.setPrototypeOf(standIn, this.base)
    return new Proxy(standIn, {
      get: (_, member) => {
        if (member in standIn || typeof member === 'symbol') return standIn[member]
        return silent.includes(name) ? () => undefined : this.engine.give(missing(`${name}.${member}`))
      },
    })
  }
}

const missing = (member: string) => () => {
  throw new WrongCall(`The simulated Android has no stand-in for the native ${member}`)
}
