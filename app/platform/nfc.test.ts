import { expect, test, vi } from 'vitest'
import { sleep } from '@/domain/kernel'
import { nfc } from './nfc'

/** Hands a request over a little later than its call, as the package does. Before that there is nothing to cancel. */
const reader = vi.hoisted(() => {
  let refuse = () => {}
  return {
    start: async () => {},
    registerTagEvent: async () => {},
    async requestTechnology() {
      await new Promise(resolve => setTimeout(resolve, 20))
      return new Promise((_, reject) => {
        refuse = () => reject(new Error('cancelled'))
      })
    },
    cancelTechnologyRequest: async () => refuse(),
  }
})
vi.mock('react-native-nfc-manager', () => ({ default: reader, Ndef: {}, NfcTech: {} }))

test('a screen that closes as soon as it opened leaves the reader to the next one', async () => {
  const wait = new AbortController()
  const contact = nfc.waitForTag(wait.signal)
  await sleep(5)
  wait.abort()
  expect(await contact).toBeNull()
})
