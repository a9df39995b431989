import vm from 'node:vm'
import builtins from './builtins.json'

// biome-ignore lint/suspicious/noExplicitAny: a function checks its values itself, as the native one does
export type NativeFunction = (...values: any[]) => unknown
type NativeClass = NativeFunction & { prototype: object }

/** A call that no handset would take. It is reported even when the script catches it. */
export class WrongCall extends Error {}

interface Globals {
  Array: ArrayConstructor
  Error: ErrorConstructor
  Object: ObjectConstructor
  Promise: PromiseConstructor
  Uint8Array: Uint8ArrayConstructor
}

// `builtins.json` lists all that Hermes has by itself, object by object, but for the `name` and `length` that many have.
// What isn't in it goes. Then comes what Hermes has beside the language, and the limit without which V8 notes no stack.
const LIKE_HERMES = `
  for (const [path, names] of Object.entries(${JSON.stringify(builtins)})) {
    const object = eval(path)
    const known = ['name', 'length', ...names.split(' ')]
    const nameOf = key => (typeof key === 'symbol' ? key.description.replace('Symbol.', '@@') : key)
    for (const key of Reflect.ownKeys(object)) if (!known.includes(nameOf(key))) delete object[key]
  }

  Error.stackTraceLimit = 10
  globalThis.HermesInternal = { hasPromise: () => true }
  globalThis.TextEncoder = class TextEncoder {
    encode(text = '') {
      const parts = encodeURIComponent(text).match(/%..|./g) ?? []
      return Uint8Array.from(parts, part => (part.length > 1 ? parseInt(part.slice(1), 16) : part.charCodeAt(0)))
    }
  }
  globalThis
`

/**
 * Runs a script as the handset does: with the language alone, and nothing of what Node or a browser adds. The script has
 * arrays, errors and promises of its own, so values from outside are translated for it.
 */
export class ScriptEngine {
  private readonly context = vm.createContext()
  private readonly globals: Globals = vm.runInContext(LIKE_HERMES, this.context)
  private readonly callbacks = new WeakMap<object, NativeFunction>()
  private isRunning = true

  constructor(readonly onError: (error: unknown) => void) {
    const callAfter =
      (wait: typeof setTimeout | typeof setInterval) =>
      (callback: NativeFunction, ms = 0, ...values: unknown[]) =>
        wait(() => this.call(callback, ...values), ms)
    this.define({
      setTimeout: callAfter(setTimeout),
      clearTimeout,
      setInterval: callAfter(setInterval),
      clearInterval,
      requestAnimationFrame: (draw: NativeFunction) => setTimeout(() => this.call(draw, performance.now()), 16),
      cancelAnimationFrame: clearTimeout,
      atob: this.give(atob),
      btoa: this.give(btoa),
    })
  }

  /** Puts values into the global scope as they are. */
  define(values: Record<string, unknown>) {
    Object.assign(this.globals, values)
  }

  run(source: string, filename: string): unknown {
    return vm.runInContext(source, this.context, { filename })
  }

  /** From now on the script waits in vain: for timers, for answers and for people. */
  stop() {
    this.isRunning = false
  }

  call(callback: NativeFunction, ...values: unknown[]) {
    if (!this.isRunning) return
    try {
      callback(...values.map(value => this.give(value)))
    } catch (error) {
      this.onError(error)
    }
  }

  /** What the script gets for a value from outside: data as a copy, a function as one whose answers are given too. */
  give(value: unknown): unknown {
    const own = this.globals
    if (isClass(value)) return this.giveClass(value)
    if (value instanceof Function) return this.giveFunction(value as NativeFunction)
    if (value instanceof Promise) return new own.Promise((resolve, reject) => this.settle(value, resolve, reject))
    if (value instanceof WrongCall) this.onError(value)
    if (value instanceof Error) return Object.assign(new own.Error(value.message), value)
    if (value instanceof Uint8Array) return new own.Uint8Array(value)
    if (value instanceof ArrayBuffer) return new own.Uint8Array(new Uint8Array(value)).buffer
    if (Array.isArray(value))
      return isFromOutside(value, Array) ? own.Array.from(value, item => this.give(item)) : value
    if (!isRecord(value)) return value
    const copy = new own.Object() as Record<string, unknown>
    for (const [name, item] of Object.entries(value)) copy[name] = this.give(item)
    return copy
  }

  private settle(promise: Promise<unknown>, resolve: NativeFunction, reject: NativeFunction) {
    promise.then(
      value => this.call(resolve, value),
      error => this.call(reject, error),
    )
  }

  private giveFunction(native: NativeFunction): NativeFunction {
    const engine = this
    return function (this: unknown, ...values) {
      try {
        return engine.give(native.apply(this, values.map(engine.take)))
      } catch (error) {
        throw engine.give(error)
      }
    }
  }

  /** The script makes objects of it and classes from it, so it stays what it is and only its methods change. */
  private giveClass(native: NativeClass): NativeClass {
    for (const holder of [native, native.prototype]) {
      for (const [name, { get, value }] of Object.entries(Object.getOwnPropertyDescriptors(holder))) {
        const method = get ?? value
        if (name === 'constructor' || !(method instanceof Function)) continue
        const given = this.giveFunction(method as NativeFunction)
        Object.defineProperty(holder, name, get ? { get: given } : { value: given })
      }
    }
    return native
  }

  /** A callback of the script. It is never called at once: native code lives on other threads. */
  private readonly take = (value: unknown): unknown => {
    if (typeof value !== 'function' || value instanceof Function) return value
    const known = this.callbacks.get(value)
    if (known) return known
    const callback = (...values: unknown[]) => void setImmediate(() => this.call(value as NativeFunction, ...values))
    this.callbacks.set(value, callback)
    return callback
  }
}

const isClass = (value: unknown): value is NativeClass =>
  value instanceof Function && Object.getOwnPropertyDescriptor(value, 'prototype')?.writable === false

const isFromOutside = (value: object, type: ArrayConstructor | ObjectConstructor) =>
  Object.getPrototypeOf(value) === type.prototype

const isRecord = (value: unknown): value is Record<string, unknown> =>
  typeof value === 'object' && value !== null && isFromOutside(value, Object)
