/*
 * Drives the store with a reversible change of text in place of encryption, and goes to
 * AsyncStorage directly to see or replace what lies there. Both tests share one store, and with it
 * one queue of steps.
 */
import AsyncStorage from '@react-native-async-storage/async-storage'
import { expect, it, vi } from 'vitest'
import { createKeyValueStore } from './keyValueStore'

// Node has no place to keep a key in, so the texts are only turned round here, slowly.
const turn = (text: string) => [...text].reverse().join('')
vi.mock('./sealing', () => ({
  seal: async (text: string) => {
    // Without the store's queue, this delay would let a removal overtake the write.
    await new Promise(resolve => setTimeout(resolve, 5))
    return `sealed ${turn(text)}`
  },
  unseal: async (sealed: string) => (sealed.startsWith('sealed ') ? turn(sealed.slice(7)) : undefined),
}))

const store = createKeyValueStore(['token'])

it('keeps the entries under sealed keys unreadable, and counts one that nobody can read as missing', async () => {
  await store.write({ token: 'secret', role: 'driver' })
  expect(await AsyncStorage.getItem('token')).not.toContain('secret')
  expect((await store.read(['token', 'role', 'other']))._unwrapOrThrow()).toEqual({ token: 'secret', role: 'driver' })

  // This text lacks the prefix, so unsealing gives undefined and the store leaves the key out.
  await AsyncStorage.setItem('token', 'from another handset')
  expect((await store.read(['token']))._unwrapOrThrow()).toEqual({})
})

it('lets no earlier write come back after a removal', async () => {
  void store.write({ token: 'of the last session' })
  await store.remove(['token'])
  expect((await store.read(['token']))._unwrapOrThrow()).toEqual({})
})
