import type { NfcContact, NfcPlatform, NfcTag } from '../nfcPlatform'
import { observable } from '../observable'
import { holdOut, type Outcome } from './holdOut'
import { worldState } from './worldState'

/** A tag that lies around. Without a text it is blank. */
export type SimulatedTag = {
  /** The hardware id, in hexadecimal digits. */
  uid?: string
  text?: string
  /** It leaves the reader too early. What was half written then is lost, and what stood there before as well. */
  isTakenAway?: 'beforeReading' | 'whileWriting'
  /** It can be read, but not written. */
  isLocked?: boolean
}

/** What a tag that was held out was used for. */
type TagUse = 'taken' | 'written'

/** What comes of a visit to the system's settings. */
type SettingsVisit = 'turnsOn' | 'staysOff' | 'cannotOpen'

const LANGUAGE = 'en'
const bytesOf = (text: string) => [...new TextEncoder().encode(text)]

const createSimulatedNfc = () => {
  const isOn = worldState('nfc', true)
  const settingsVisit = worldState<SettingsVisit>('nfcSettings', 'turnsOn')
  /** By hardware id. A tag that was spoilt has an empty text. */
  const written = worldState<Readonly<Record<string, string>>>('tagTexts', {})
  /** Set while the application waits for a tag. */
  const take = observable<((contact: NfcContact) => void) | undefined>(undefined)

  const read = ({ uid = '', text }: SimulatedTag): NfcTag => {
    const stored = written.get()[uid] ?? text
    const record = (text: string) => ({ type: bytesOf('T'), payload: [LANGUAGE.length, ...bytesOf(LANGUAGE + text)] })
    return { id: uid, ndefMessage: stored ? [record(stored)] : [] }
  }

  const write = ({ uid = '', isTakenAway, isLocked }: SimulatedTag, text: string) => {
    if (isLocked) throw new Error('Tag is read-only')
    written.set({ ...written.get(), [uid]: isTakenAway ? '' : text })
    if (isTakenAway) throw new Error('Tag was lost')
  }

  /** Tells at its end what it was used for. */
  const contactWith = (tag: SimulatedTag, onEnd: (use: TagUse) => void): NfcContact => {
    let use: TagUse = 'taken'
    return {
      async read() {
        if (tag.isTakenAway === 'beforeReading') throw new Error('Tag was lost')
        return read(tag)
      },
      async writeText(text) {
        write(tag, text)
        use = 'written'
      },
      release: async () => onEnd(use),
    }
  }

  const platform: NfcPlatform = {
    isOn: async () => isOn.get(),

    async openSettings() {
      if (settingsVisit.get() === 'turnsOn') isOn.set(true)
      return settingsVisit.get() !== 'cannotOpen'
    },

    waitForTag: signal =>
      new Promise(resolve => {
        const end = (contact: NfcContact | null) => {
          signal.removeEventListener('abort', stop)
          take.set(undefined)
          resolve(contact)
        }
        const stop = () => end(null)
        if (signal.aborted) return resolve(null)
        signal.addEventListener('abort', stop)
        take.set(end)
      }),
  }

  return {
    platform,
    isOn: isOn.get,
    subscribe: isOn.subscribe,
    turnOn: () => isOn.set(true),
    turnOff: () => isOn.set(false),
    /** What comes of the next visits to the settings. */
    onSettingsOpened: (visit: SettingsVisit) => settingsVisit.set(visit),
    writtenTexts: written.get,

    /** Holds the handset to a tag, at most for the given time, and until it has let go of it. */
    async tap(tag: SimulatedTag, withinMs = 5000): Promise<TagUse | Outcome> {
      let use: Promise<TagUse> | undefined
      const give = () => {
        const taker = isOn.get() ? take.get() : undefined
        if (taker) use = new Promise(onEnd => taker(contactWith(tag, onEnd)))
        return taker !== undefined
      }
      const outcome = await holdOut({ give, subscribe: take.subscribe, withinMs })
      return use ?? outcome
    },
  }
}

export const simulatedNfc = createSimulatedNfc()
