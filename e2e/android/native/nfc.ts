import type { SimulatedTag } from '@/app/platform/simulated/nfc'
import type { NativeFunction } from '../ScriptEngine'

interface FoundTag {
  uid: string
  /** What stood on it when it came. Nothing on a tag from the factory, which must be formatted first. */
  record?: number[]
}

interface Request {
  /** Gets an error, or nothing and the technology of the tag that came. */
  answer?: NativeFunction
  tag?: FoundTag
}

/** The reader behind react-native-nfc-manager. */
export class NfcReader {
  private isRegistered = false
  private request?: Request
  /** By hardware id. */
  private readonly written = new Map<string, number[]>()
  /** What came of the last touch, once that is known. */
  lastTouch?: 'taken' | 'missed'

  get isWaiting(): boolean {
    return this.request?.answer !== undefined
  }

  touch({ uid = '', text }: SimulatedTag) {
    const answer = this.request?.answer
    const record = this.written.get(uid) ?? (text === undefined ? undefined : [2, ...Buffer.from(`en${text}`)])
    this.request = { tag: { uid, record } }
    this.lastTouch = undefined
    answer?.(null, record ? 'Ndef' : 'NdefFormatable')
  }

  /** What was written on a tag, without the language in front of it. */
  textOn(uid: string): string | undefined {
    const record = this.written.get(uid)
    return record && Buffer.from(record).toString('utf8', 3)
  }

  readonly module = {
    onDiscoverTag: undefined,
    onDiscoverBackgroundTag: undefined,
    onStateChanged: undefined,
    onSessionClosed: undefined,
    addListener() {},
    start: (done: NativeFunction) => done(),
    isEnabled: (done: NativeFunction) => done(null, true),
    registerTagEvent: (_options: unknown, done: NativeFunction) => {
      this.isRegistered = true
      done()
    },
    hasTagEventRegistration: (done: NativeFunction) => done(null, this.isRegistered),
    requestTechnology: (_technologies: unknown, _options: unknown, answer: NativeFunction) => {
      if (!this.isRegistered) answer('you should requestTagEvent first')
      else if (this.request) answer('You can only issue one request at a time')
      else this.request = { answer }
    },
    cancelTechnologyRequest: (done: NativeFunction) => {
      this.request?.answer?.('cancelled')
      if (this.request?.tag) this.lastTouch ??= 'missed'
      this.request = undefined
      done()
    },
    /** Repeats what was found, also after a write. */
    getTag: (_readNdef: unknown, done: NativeFunction) => {
      if (!this.request) done('no tech request available')
      else if (!this.request.tag) done('no reference available')
      else {
        this.lastTouch = 'taken'
        done(null, describe(this.request.tag))
      }
    },
    getNdefMessage: (done: NativeFunction) => {
      const tag = this.request?.tag
      if (!tag) done('no tech request available')
      else if (!tag.record) done('unsupported tag api')
      else done(null, describe({ ...tag, record: this.written.get(tag.uid) ?? tag.record }))
    },
    writeNdefMessage: (bytes: number[], _options: unknown, done: NativeFunction) => this.write(bytes, true, done),
    formatNdef: (bytes: number[], _options: unknown, done: NativeFunction) => this.write(bytes, false, done),
  }

  private write(bytes: number[], isFormatted: boolean, done: NativeFunction) {
    const tag = this.request?.tag
    if (!tag) return done('no tech request available')
    this.lastTouch = 'taken'
    if (isFormatted !== (tag.record !== undefined)) return done('unsupported tag api')
    this.written.set(tag.uid, payloadOf(bytes))
    done()
  }
}

/** A message of one short record: flags, two lengths, the letter of its type, and the payload. */
const payloadOf = (message: number[]) => Array.from(message).slice(4)

const describe = ({ uid, record }: FoundTag) => ({
  id: uid.toUpperCase(),
  techTypes: [record ? 'android.nfc.tech.Ndef' : 'android.nfc.tech.NdefFormatable'],
  ...(record && { ndefMessage: [{ tnf: 1, type: [...Buffer.from('T')], payload: record }] }),
})
