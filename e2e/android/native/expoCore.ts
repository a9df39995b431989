import { type NativeFunction, WrongCall } from '../ScriptEngine'

/** The classes under everything that Expo's modules share with the application. They carry events. */
export function createExpoClasses() {
  // Kept apart, since the application has members of its own on these objects.
  const listenersOf = new WeakMap<object, Map<string, Set<NativeFunction>>>()

  class EventEmitter {
    addListener(event: string, listener: NativeFunction) {
      const all = listenersOf.get(this) ?? new Map<string, Set<NativeFunction>>()
      const listeners = all.get(event) ?? new Set()
      listenersOf.set(this, all.set(event, listeners.add(listener)))
      return { remove: () => void listeners.delete(listener) }
    }

    removeAllListeners(event: string) {
      listenersOf.get(this)?.delete(event)
    }

    emit(event: string, ...values: unknown[]) {
      for (const listener of listenersOf.get(this)?.get(event) ?? []) listener(...values)
    }
  }
  class SharedObject extends EventEmitter {
    release() {}
  }
  class SharedRef extends SharedObject {}
  class NativeModule extends EventEmitter {}
  return { EventEmitter, SharedObject, SharedRef, NativeModule }
}

export type ExpoClasses = ReturnType<typeof createExpoClasses>

// What Expo checks before a value reaches a module.

export const text = (value: unknown): string => (typeof value === 'string' ? value : refuse(value, 'String'))

export const bytes = (value: unknown): Buffer =>
  ArrayBuffer.isView(value) ? Buffer.from(value.buffer, value.byteOffset, value.byteLength) : refuse(value, 'ByteArray')

export const record = (value: unknown): Record<string, unknown> =>
  typeof value === 'object' && value !== null ? (value as Record<string, unknown>) : refuse(value, 'Record')

function refuse(value: unknown, type: string): never {
  throw new WrongCall(`Cannot convert ${Object.prototype.toString.call(value)} to the Kotlin type ${type}`)
}
