import { type NfcContact, type NfcPlatform, type NfcTag, untilAborted } from './nfcPlatform'

type WebRecord = { recordType: string; lang?: string; data?: DataView }
type ReadingEvent = Event & { serialNumber: string; message: { records: readonly WebRecord[] } }

/** The reader that some browsers have. The language's own types don't know it yet. */
export interface WebNfcReader extends EventTarget {
  scan(): Promise<void>
  write(text: string, options: { signal: AbortSignal }): Promise<void>
}

/** A write waits for whatever tag comes next. This long after a reading it can only be another one. */
const IN_CONTACT_MS = 1000

/** The type of a text record. */
const TEXT = [0x54]

/** A browser takes a text record apart. Tags are read as they are written: with the language code before the text. */
const toTag = ({ serialNumber, message }: ReadingEvent): NfcTag => ({
  id: serialNumber,
  ndefMessage: message.records
    .filter(({ recordType }) => recordType === 'text')
    .map(({ lang = '', data }) => {
      const language = [...new TextEncoder().encode(lang)]
      const text = data ? new Uint8Array(data.buffer, data.byteOffset, data.byteLength) : []
      return { type: TEXT, payload: [language.length, ...language, ...text] }
    }),
})

const isStillToBeAllowed = async (): Promise<boolean> => {
  const permission = await navigator.permissions.query({ name: 'nfc' as PermissionName })
  return permission.state === 'prompt'
}

const nextTouch = () => new Promise(resolve => addEventListener('click', resolve, { once: true }))

/** The reader of the device that the browser runs on. */
export const nfcOfBrowser = (reader: WebNfcReader): NfcPlatform => {
  let isScanning = false

  const scan = async (signal: AbortSignal) => {
    while (!isScanning && !signal.aborted) {
      try {
        await reader.scan()
        isScanning = true
      } catch (refusal) {
        // A browser asks for the permission only in answer to a touch of the page.
        if (!(await isStillToBeAllowed())) throw refusal
        await Promise.race([nextTouch(), untilAborted(signal)])
      }
    }
  }

  return {
    // A page can neither ask for the switch nor open the settings.
    isOn: async () => true,
    openSettings: async () => false,

    async waitForTag(signal) {
      await scan(signal)
      const reading = new Promise<NfcContact>(resolve => {
        const take = (event: Event) => {
          const contact = AbortSignal.timeout(IN_CONTACT_MS)
          resolve({
            read: async () => toTag(event as ReadingEvent),
            writeText: text => reader.write(text, { signal: contact }),
            release: async () => {},
          })
        }
        reader.addEventListener('reading', take, { once: true, signal })
      })
      return Promise.race([reading, untilAborted(signal).then(() => null)])
    },
  }
}
