import NfcManager, { Ndef, NfcTech } from 'react-native-nfc-manager'
import { sleep } from '@/domain/kernel'
import { inTurns } from './nfcInTurns'
import type { NfcContact, NfcTag } from './nfcPlatform'
import { succeedOnce } from './succeedOnce'

const CANCEL_AGAIN_MS = 50

const start = succeedOnce(() => NfcManager.start())

/**
 * Keeps the tags for us, also while nobody waits for one, as when a sheet is open: the system would answer it with a
 * screen of its own. Android forgets this when it builds the window anew, as after a change of its text size.
 */
const listen = async () => {
  await start()
  await NfcManager.registerTagEvent()
}

const letGo = () => NfcManager.cancelTechnologyRequest({ delayMsAndroid: 0 })

const contactOf = (technology: NfcTech | null): NfcContact => ({
  async read(): Promise<NfcTag> {
    const tag = await NfcManager.getTag()
    const ndefMessage = tag?.ndefMessage?.flatMap(({ type, payload }) => (Array.isArray(type) ? { type, payload } : []))
    return { id: tag?.id, ndefMessage }
  },
  async writeText(text) {
    const record = Ndef.textRecord(text)
    const message = Ndef.encodeMessage([record])
    // A tag that comes from the factory has no room for records yet. It can't be read before its next contact.
    if (technology === NfcTech.NdefFormatable) {
      return NfcManager.ndefFormatableHandlerAndroid.formatNdef(message)
    }
    await NfcManager.ndefHandler.writeNdefMessage(message)
    // Not `getTag`: that repeats what was on the tag when it came.
    const stored = await NfcManager.ndefHandler.getNdefMessage()
    if (String(stored?.ndefMessage?.[0]?.payload) !== String(record.payload)) {
      throw new Error('The tag did not keep the text')
    }
  },
  release: letGo,
})

export const canReadTags = true

/** The reader of the handset. */
export const nfc = inTurns({
  isOn: () => NfcManager.isEnabled(),
  openSettings: () => NfcManager.goToNfcSetting(),

  async waitForTag(signal) {
    await listen()
    if (signal.aborted) return null
    let isWaiting = true
    // A request reaches the reader a little later than its call, and what is cancelled before that would wait for ever.
    const cancel = async () => {
      do {
        await letGo()
        await sleep(CANCEL_AGAIN_MS)
      } while (isWaiting)
    }
    signal.addEventListener('abort', cancel)
    try {
      const technology = await NfcManager.requestTechnology([NfcTech.Ndef, NfcTech.NdefFormatable])
      if (!signal.aborted) return contactOf(technology)
      // The tag came after the abort, which may have found no request to let go.
      await letGo()
      return null
    } catch (refusal) {
      if (signal.aborted) return null
      throw refusal
    } finally {
      isWaiting = false
      // From now on an abort must not tear the tag out of its contact.
      signal.removeEventListener('abort', cancel)
    }
  },
})
