import AsyncStorage from '@react-native-async-storage/async-storage'
import type { KeyValueStore } from '@/client'
import { Queue, ResultAsync } from '@/domain/kernel'
import { seal, unseal } from './sealing'

type Entries<Key extends string> = Partial<Record<Key, string>>

/**
 * Short texts that stay on the device over a restart. Entries under the sealed keys lie there encrypted. One that can't
 * be unsealed any more, as after a restored backup, counts as missing. Steps run in the order of their calls: a removal
 * is never overtaken by an earlier write.
 */
export const createKeyValueStore = (sealedKeys: readonly string[]): KeyValueStore => {
  const steps = new Queue()
  const inTurn = <T>(step: () => Promise<T>): ResultAsync<T> => steps.run(() => ResultAsync.fromPromise(step()))
  const isSealed = (key: string) => sealedKeys.includes(key)

  return {
    read: <Key extends string>(keys: readonly Key[]) =>
      inTurn(async () => {
        const entries: Entries<Key> = {}
        for (const [key, stored] of await AsyncStorage.multiGet(keys)) {
          const text = stored !== null && isSealed(key) ? await unseal(stored) : stored
          if (typeof text === 'string') entries[key as Key] = text
        }
        return entries
      }),

    write: entries =>
      inTurn(async () => {
        const stored = Object.entries(entries).map(
          async ([key, text]): Promise<[string, string]> => [key, isSealed(key) ? await seal(text) : text],
        )
        await AsyncStorage.multiSet(await Promise.all(stored))
      }),

    remove: keys => inTurn(() => AsyncStorage.multiRemove(keys)),
  }
}
