import NfcManager, { Ndef, NfcTech } from 'react-native-nfc-manager'
import { inTurns } from './nfcInTurns'
import type { NfcContact, NfcTag } from './nfcPlatform'
import { succeedOnce } from './succeedOnce'

/**
 * Once for the life of the application: while nobody waits for a tag, as when a sheet is open, the system would answer
 * one with a screen of its own.
 */
const listen = succeedOnce(async () => {
  await NfcManager.start()
  await NfcManager.registerTagEvent()
})

const letGo = () => NfcManager.cancelTechnologyRequest({ delayMsAndroid: 0 })

const contactOf = (technology: NfcTech | null): NfcContact => ({
  async read(): Promise<NfcTag> {
    const tag = await NfcManager.getTag()
    const ndefMessage = tag?.ndefMessage?.flatMap(({ type, payload }) => (Array.isArray(type) ? { type, payload } : []))
    return { id: tag?.id, ndefMessage }
  },
  async writeText(text) {
    const message = Ndef.encodeMessage([Ndef.textRecord(text)])
    // A tag that comes from the factory has no room for records yet.
    if (technology === NfcTech.NdefFormatable) await NfcManager.ndefFormatableHandlerAndroid.formatNdef(message)
    else await NfcManager.ndefHandler.writeNdefMessage(message)
  },
  release: letGo,
})

/** The reader of the handset. */
export const nfc = inTurns({
  isOn: () => NfcManager.isEnabled(),
  openSettings: () => NfcManager.goToNfcSetting(),

  async waitForTag(signal) {
    await listen()
    if (signal.aborted) return null
    signal.addEventListener('abort', letGo)
    try {
      const technology = await NfcManager.requestTechnology([NfcTech.Ndef, NfcTech.NdefFormatable])
      // The tag came at the very moment of the abort, which has let it go.
      return signal.aborted ? null : contactOf(technology)
    } catch (refusal) {
      if (signal.aborted) return null
      throw refusal
    } finally {
      // From now on an abort must not tear the tag out of its contact.
      signal.removeEventListener('abort', letGo)
    }
  },
})
