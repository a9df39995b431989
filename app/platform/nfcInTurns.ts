import { type NfcPlatform, untilAborted } from './nfcPlatform'

/**
 * A handset has one reader for all screens. A wait begins when the contact before it was released, so that a screen that
 * closes never takes the tag from the one that follows.
 */
export const inTurns = (platform: NfcPlatform): NfcPlatform => {
  let lastTurn: Promise<void> = Promise.resolve()

  return {
    isOn: platform.isOn,
    openSettings: platform.openSettings,

    async waitForTag(signal, prompt) {
      const before = lastTurn
      let endTurn = () => {}
      const turn = new Promise<void>(resolve => {
        endTurn = resolve
      })
      lastTurn = Promise.all([before, turn]).then(() => {})

      try {
        await Promise.race([before, untilAborted(signal)])
        const contact = signal.aborted ? null : await platform.waitForTag(signal, prompt)
        if (!contact) {
          endTurn()
          return null
        }
        return { ...contact, release: () => contact.release().finally(endTurn) }
      } catch (refusal) {
        endTurn()
        throw refusal
      }
    },
  }
}
