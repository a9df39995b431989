import { okAsync } from '@/domain/kernel'
import type { KeyValueStore } from '../http'

/** The entries lie open, for a test to set and to read. */
export function memoryKeyValueStore(entries: Record<string, string> = {}): KeyValueStore {
  return {
    read: keys =>
      okAsync(Object.fromEntries(Object.entries(entries).filter(([key]) => keys.some(k => k === key)))) as never,
    write: added => {
      Object.assign(entries, added)
      return okAsync(undefined)
    },
    remove: keys => {
      for (const key of keys) delete entries[key]
      return okAsync(undefined)
    },
  }
}
