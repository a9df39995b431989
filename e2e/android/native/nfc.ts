import type { SimulatedTag } from '@/app/platform/simulated/nfc'
import type { NativeFunction } from '../ScriptEngine'

interface Request {
  /** Gets an error, or nothing and the technology of the tag that came. */
  answer?: NativeFunction
  tag?: SimulatedTag
}

/** The reader behind react-native-nfc-manager. */
export class NfcReader {
  private isRegistered = false
  private request?: Request

  get isWaiting(): boolean {
    return this.request?.answer !== undefined
  }

  touch(tag: SimulatedTag) {
    const answer = this.request?.answer
    this.request = { tag }
    answer?.(null, 'Ndef')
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
      this.request = undefined
      done()
    },
    getTag: (_readNdef: unknown, done: NativeFunction) => {
      if (!this.request) done('no tech request available')
      else if (!this.request.tag) done('no reference available')
      else done(null, describe(this.request.tag))
    },
  }
}

const describe = ({ uid = '', text }: SimulatedTag) => ({
  id: uid.toUpperCase(),
  techTypes: ['android.nfc.tech.Ndef'],
  ndefMessage:
    text === undefined ? [] : [{ tnf: 1, type: [...Buffer.from('T')], payload: [2, ...Buffer.from(`en${text}`)] }],
})
