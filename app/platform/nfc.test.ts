/*
 * Runs two waits in a row against a reader that takes one request at a time, the first of them
 * aborted before its request has reached that reader.
 */
import { expect, test, vi } from 'vitest'
import { sleep } from '@/domain/kernel'
import { nfc } from './nfc'

/** Hands a request over a little later than its call, as the package does. Before that there is nothing to cancel. */
const reader = vi.hoisted(() => {
  let isInUse = false
  let refuse = () => {}
  const reader = {
    isTagNear: false,
    start: async () => {},
    registerTagEvent: async () => {},
    async requestTechnology() {
      await new Promise(resolve => setTimeout(resolve, 20))
      // A request left behind by the first wait would make the second one fail here.
      if (isInUse) throw new Error('You can only issue one request at a time')
      isInUse = true
      if (reader.isTagNear) return 'Ndef'
      return new Promise((_, reject) => {
        refuse = () => reject(new Error('cancelled'))
      })
    },
    async cancelTechnologyRequest() {
      isInUse = false
      refuse()
    },
  }
  return reader
})
vi.mock('react-native-nfc-manager', () => ({ default: reader, Ndef: {}, NfcTech: {} }))

test.each([false, true])(
  'a screen that closes as soon as it opened leaves the reader to the next one, with a tag near: %s',
  async isTagNear => {
    reader.isTagNear = isTagNear
    const wait = new AbortController()
    const contact = nfc.waitForTag(wait.signal)
    // Five milliseconds lie before the reader's 20, so the first cancel finds no request. Without
    // a tag, only the repeated cancel 50 ms later ends it; with one, the wait lets go itself.
    await sleep(5)
    wait.abort()
    expect(await contact).toBeNull()

    reader.isTagNear = true
    const next = await nfc.waitForTag(new AbortController().signal)
    await next?.release()
    expect(next).not.toBeNull()
  },
)
