import type { SimulatedTag } from '@/app/platform/simulated/nfc'
import { tagOf } from '@/app/platform/simulated/tagOf'
import { type RfidTagContents, sleep } from '@/domain'
import type { Findable, Screen } from '../harness/Screen'
import { Application } from './Application'
import { Disk } from './Disk'
import { Network } from './native/network'
import type { View } from './Window'

const PATIENCE_MS = 30_000

/** An Android handset in somebody's hands. */
export class Phone implements Screen {
  readonly network: Network
  private readonly disk = new Disk()
  private readonly errors: string[] = []
  private application: Application

  constructor(
    private readonly bundle: string,
    serverAddress: string,
  ) {
    this.network = new Network(serverAddress)
    this.application = this.open()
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
      await this.until('answer to the tag', () => nfc.lastTouch)
    } while (nfc.lastTouch === 'missed')
  }

  /** The system ends the application at once, and somebody opens it again. Much may happen to its disk meanwhile. */
  restart(happenTo: (disk: Disk) => void = () => {}) {
    this.application.close()
    happenTo(this.disk)
    this.application = this.open()
  }

  /** Ends the phone, and gives the errors that the application reported in its life. */
  throwAway(): string[] {
    this.application.close()
    this.disk.erase()
    return this.errors
  }

  private open(): Application {
    const { bundle, disk, network } = this
    const onError = (error: string) => {
      const isOfNetwork = !network.isOn && error.startsWith('HttpError: Network Error')
      const isOfDisk = disk.isFailing && error.startsWith('SqliteError')
      if (!isOfNetwork && !isOfDisk) this.errors.push(error)
    }
    return new Application({ bundle, disk, network, onError, onReload: () => this.restart() })
  }

  private find(what: string, isIt: (view: View) => boolean): Findable {
    const find = () => this.until(what, () => this.application.window.views.findLast(isIt))
    const findEnabled = () =>
      this.until(`enabled ${what}`, () =>
        this.application.window.views.findLast(view => isIt(view) && !view.isDisabled),
      )
    const found: Findable = {
      last: () => found,
      waitFor: async () => void (await find()),
      tap: async () => this.application.window.fire(await findEnabled(), 'topClick'),
      fill: async text => this.application.window.fire(await findEnabled(), 'topChange', { text, eventCount: 1 }),
    }
    return found
  }

  /** Waits in vain no longer than until the first error. */
  private async until<T>(what: string, look: () => T): Promise<NonNullable<T>> {
    for (const start = Date.now(); Date.now() < start + PATIENCE_MS && this.errors.length === 0; await sleep(20)) {
      const seen = look()
      if (seen) return seen
    }
    const texts = this.application.window.views.filter(({ kind }) => kind === 'RCTText').map(({ text }) => text)
    throw new Error(`There is no ${what}. The screen says:\n${texts.join('\n')}`)
  }
}
