/*
 * Plays the part of a person with a handset: it finds views in the application's window, taps,
 * types, signs, scans and holds tags to it. Almost every action goes through `until`, which looks
 * again and again until the thing is there or an error has come up. The disk, the network and the
 * list of errors belong to the phone and outlive a restart, while the application is replaced.
 * `throwAway` must come last, since it erases the disk.
 */
import type { SimulatedTag } from '@/app/platform/simulated/nfc'
import { tagOf } from '@/app/platform/simulated/tagOf'
import { type RfidTagContents, sleep } from '@/domain'
import type { Findable, Handset } from '../harness/Screen'
import { signature } from '../notes/notes'
import { Application } from './Application'
import { Disk } from './Disk'
import { Network } from './native/network'
import type { View } from './Window'

const PATIENCE_MS = 30_000

/** An Android handset in somebody's hands. */
export class Phone implements Handset {
  readonly network: Network
  private readonly disk = new Disk()
  /**
   * Never emptied: one error that isn't excused makes all later waits fail at once.
   */
  private readonly errors: string[] = []
  private application: Application

  constructor(
    private readonly bundle: string,
    serverAddress: string,
  ) {
    this.network = new Network(serverAddress)
    // Must follow the network, which `start` hands to the application.
    this.application = this.start()
  }

  getByRole(role: string, { name, exact = false }: { name: string; exact?: boolean }): Findable {
    const isNamed = (view: View) => (exact ? view.name === name : view.name.includes(name))
    return this.find(`${role} "${name}"`, view => view.role === role && isNamed(view))
  }

  getByText(text: string | RegExp): Findable {
    const isText = (seen: string) => (typeof text === 'string' ? seen.includes(text) : text.test(seen))
    return this.find(`text "${text}"`, view => view.kind === 'RCTText' && isText(view.text))
  }

  /** Holds the phone to the tag with these contents, once the application reads tags. */
  touch(contents: RfidTagContents) {
    return this.touchTag(tagOf(contents))
  }

  /** Again when the screen that waited for a tag was just closing. */
  async touchTag(tag: SimulatedTag) {
    const { nfc } = this.application
    do {
      await this.until('reader waiting for a tag', () => nfc.isWaiting)
      nfc.touch(tag)
      // Any answer ends this wait, but "missed" sends the loop round to wait for the next reader.
      await this.until('answer to the tag', () => nfc.lastTouch)
    } while (nfc.lastTouch === 'missed')
  }

  async writtenTag({ uid = '' }: SimulatedTag) {
    return { uid, text: this.application.nfc.textOn(uid) }
  }

  async showCode(code: string) {
    const camera = await this.until('open camera', () => this.application.window.views.find(isReadingCodes))
    this.application.window.fire(camera, 'topBarcodeScanned', { type: 'qr', data: code })
  }

  async sign() {
    // The screen must be there first, so that the pad found next is the one for this signature.
    await this.getByText("Farmer's Signature").waitFor()
    // Takes the last match, as the latest in the list of views.
    const pad = await this.until('pad', () => this.application.window.views.findLast(isPad))
    this.application.window.draw(pad, signature)
    await this.getByRole('button', { name: 'Print GRN' }).tap()
  }

  async printedLabels() {
    return this.application.bluetooth.printed
  }

  async pictureOf(name: string) {
    const picture = await this.until(`picture "${name}"`, () =>
      this.application.window.views.find(view => view.kind === 'RCTImageView' && view.name === name),
    )
    const [source] = picture.props.source as [{ uri: string }]
    return source.uri
  }

  /** The application is open, and the handset lies at the facility. */
  async open() {}

  async read() {
    return this.texts.join('\n')
  }

  /** The system ends the application at once, and somebody opens it again. Much may happen to its disk meanwhile. */
  restart(happenTo: (disk: Disk) => void = () => {}) {
    // The old script is stopped before its disk is touched, and the new one starts only after
    // that, so it finds the disk as `happenTo` left it.
    this.application.close()
    happenTo(this.disk)
    this.application = this.start()
  }

  /** Ends the phone, and gives the errors that the application reported in its life. */
  throwAway(): string[] {
    this.application.close()
    this.disk.erase()
    return this.errors
  }

  private start(): Application {
    const { bundle, disk, network } = this
    const onError = (error: string) => {
      // What the network refused may be reported when it is on again.
      const isOfNetwork = network.refusedCount > 0 && error.startsWith('HttpError: Network Error')
      if (isOfNetwork) network.refusedCount--
      // Errors of the database aren't counted: while the disk is failing, all of them are excused.
      const isOfDisk = disk.isFailing && error.startsWith('SqliteError')
      if (!isOfNetwork && !isOfDisk) this.errors.push(error)
    }
    return new Application({ bundle, disk, network, onError, onReload: () => this.restart() })
  }

  /**
   * Looks for nothing yet: the search begins when a method of the answer is called, and reads the
   * present application each time, so a `Findable` still works after a restart. The index -1 means
   * the last match.
   */
  private find(what: string, isIt: (view: View) => boolean, index = -1): Findable {
    const find = (what: string, isIt: (view: View) => boolean) =>
      this.until(what, () => this.application.window.views.filter(isIt).at(index))
    // Disabled views are left out before the index is applied. If the last of three matching
    // buttons is disabled, a tap goes to the second and doesn't wait for the third.
    const findEnabled = () => find(`enabled ${what}`, view => isIt(view) && !view.isDisabled)
    return {
      first: () => this.find(what, isIt, 0),
      last: () => this.find(what, isIt),
      waitFor: async () => void (await find(what, isIt)),
      tap: async () => {
        const view = await findEnabled()
        // Stands in for what a person would meet: a view under the open keyboard can't be tapped,
        // so the test fails here instead of passing by a click that no finger could make.
        if (this.application.window.typesUnderCover) throw new Error(`The keyboard stays open over ${what}`)
        this.application.window.fire(view, 'topClick')
      },
      fill: async text => this.application.window.type(await findEnabled(), text),
      textContent: async () => (await find(what, isIt)).text,
    }
  }

  /** Waits in vain no longer than until the first error. */
  private async until<T>(what: string, look: () => T): Promise<NonNullable<T>> {
    // The start is noted once, and the views are looked at about every 20 ms. If an error is
    // already listed, the loop ends before its first look.
    for (const start = Date.now(); Date.now() < start + PATIENCE_MS && this.errors.length === 0; await sleep(20)) {
      // Anything falsy, such as false, 0 or an empty text, counts as not there yet, so `look` must
      // give something truthy when it succeeds.
      const seen = look()
      if (seen) return seen
    }
    // The texts on the screen go into the message, to show where the application stood when the
    // wait ended.
    throw new Error(`There is no ${what}. The screen says:\n${this.texts.join('\n')}`)
  }

  private get texts(): string[] {
    return this.application.window.views.filter(({ kind }) => kind === 'RCTText').map(({ text }) => text)
  }
}

const isReadingCodes = ({ kind, props }: View) =>
  kind === 'ViewManagerAdapter_ExpoCamera' && props.barcodeScannerEnabled === true

/** A drawing that wants to know its size. */
const isPad = ({ props, children }: View) =>
  props.onLayout === true && children.some(child => child.children.some(({ kind }) => kind.startsWith('RNSVGSvgView')))
