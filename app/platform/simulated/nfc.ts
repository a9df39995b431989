import type { NfcContact, NfcPlatform, NfcTag } from '../nfcPlatform'
import { observable } from '../observable'
import { holdOut, type Outcome } from './holdOut'
import { worldState } from './worldState'

/** A tag that lies around. Without a text it is blank. */
export type SimulatedTag = {
  /** The hardware id, in hexadecimal digits. */
  uid?: string
  text?: string
  /** It leaves the reader before it was read. */
  isTakenAway?: boolean
}

/** What comes of a visit to the system's settings. */
export type SettingsVisit = 'turnsOn' | 'staysOff' | 'cannotOpen'

const LANGUAGE = 'en'
const bytesOf = (text: string) => [...new TextEncoder().encode(text)]

const createSimulatedNfc = () => {
  const isOn = worldState('nfc', true)
  const settingsVisit = worldState<SettingsVisit>('nfcSettings', 'turnsOn')
  const written = worldState<Readonly<Record<string, string>>>('tagTexts', {})
  /** Set while the application waits for a tag. */
  const take = observable<((contact: NfcContact) => void) | undefined>(undefined)

  const textOf = ({ uid, text }: SimulatedTag) => (uid && written.get()[uid]) ?? text

  const read = (tag: SimulatedTag): NfcTag => {
    const text = textOf(tag)
    const record = (text: string) => ({ type: bytesOf('T'), payload: [LANGUAGE.length, ...bytesOf(LANGUAGE + text)] })
    return { id: tag.uid, ndefMessage: text === undefined ? [] : [record(text)] }
  }

  const contactWith = (tag: SimulatedTag): NfcContact => {
    const step = async <T>(work: () => T): Promise<T> => {
      if (tag.isTakenAway) throw new Error('Tag was lost')
      return work()
    }
    return {
      read: () => step(() => read(tag)),
      writeText: text => step(() => written.set({ ...written.get(), [tag.uid ?? '']: text })),
      release: async () => {},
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

    /** Holds the handset to a tag, at most for the given time. */
    tap: (tag: SimulatedTag, withinMs = 5000): Promise<Outcome> => {
      const give = () => {
        const taker = isOn.get() ? take.get() : undefined
        taker?.(contactWith(tag))
        return taker !== undefined
      }
      return holdOut({ give, subscribe: take.subscribe, withinMs })
    },
  }
}

export const simulatedNfc = createSimulatedNfc()
