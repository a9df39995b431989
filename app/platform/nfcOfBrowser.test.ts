/*
 * Follows a tag from the browser's reading event through the contact to the parsed text and uid,
 * with events that the test sends by hand. An event reaches only listeners that are already in
 * place, so the test pauses after starting a wait before it holds a tag there or aborts.
 */
import { expect, it } from 'vitest'
import { parseTagContents } from '@/app/scanning/nfc/tagContents'
import { inTurns } from './nfcInTurns'
import { nfcOfBrowser, type WebNfcReader } from './nfcOfBrowser'

/** Stands in for the reader that only browsers of phones have. */
class BrowserReader extends EventTarget implements WebNfcReader {
  written: string[] = []
  isTagNear = true
  scan = async () => {}
  write = (text: string, { signal }: { signal: AbortSignal }) =>
    new Promise<void>((resolve, reject) => {
      // With no tag near, a write stays open until the contact's signal aborts it, one second
      // after the reading.
      if (!this.isTagNear) return signal.addEventListener('abort', reject)
      this.written.push(text)
      resolve()
    })

  hold(serialNumber: string, text: string) {
    const data = new DataView(new TextEncoder().encode(text).buffer)
    // The url record comes first to show that it is passed over and the text is still found.
    const records = [
      { recordType: 'url', data },
      { recordType: 'text', lang: 'en', data },
    ]
    this.dispatchEvent(Object.assign(new Event('reading'), { serialNumber, message: { records } }))
  }
}

it('gives a tag to whoever waits for one, as the handset would', async () => {
  const reader = new BrowserReader()
  const nfc = inTurns(nfcOfBrowser(reader))
  const wait = () => new AbortController()
  const settle = () => new Promise(resolve => setTimeout(resolve, 0))

  const first = nfc.waitForTag(wait().signal)
  await settle()
  reader.hold('04:a1:b2:c3:d4:e5:f6', 'B123')
  const contact = await first
  // The uid comes from the first four bytes of the serial number; the other three are dropped.
  expect(parseTagContents(await contact?.read())._unsafeUnwrap()).toEqual({ text: 'B123', uid: 0x04a1b2c3 })
  await contact?.writeText('B456')
  expect(reader.written).toEqual(['B456'])
  // The next tag in range would be somebody else's.
  reader.isTagNear = false
  await expect(contact?.writeText('B789')).rejects.toBeDefined()
  // The second wait can't begin before this release, because waits take turns.
  await contact?.release()

  // Nobody waits now, and a tag that nobody waited for is not kept.
  reader.hold('04:00:00:01', 'missed')
  const abandoned = wait()
  const second = nfc.waitForTag(abandoned.signal)
  await settle()
  abandoned.abort()
  expect(await second).toBeNull()
})
