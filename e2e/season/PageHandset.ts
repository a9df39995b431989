/*
 * Lets the season scenario work a browser page through the `Handset` interface. Screen queries go
 * straight to the page's locators, while tags, codes and the network are driven by code evaluated
 * inside the page, where a global `handset` stands for the simulated hardware. Actions that the
 * application doesn't accept throw, so a journey stops where it went wrong.
 */
import type { Page } from 'playwright-core'
import type { SimulatedTag } from '@/app/platform/simulated/nfc'
import { noOverlay } from '../field/pickup'
import type { Handset } from '../harness/Screen'
import { printedLabels, sign } from '../notes/notes'
import { openAtFacility } from '../shell/signIn'
import { hold } from '../tags/tags'

/** The browser's simulated handset. */
export class PageHandset implements Handset {
  /**
   * The arrow functions read `this.page` when they are called, not when the fields are set up.
   */
  readonly network = {
    turnOff: () => this.page.evaluate(() => handset.network.turnOff()),
    turnOn: () => this.page.evaluate(() => handset.network.turnOn()),
  }

  constructor(private readonly page: Page) {}

  getByRole: Handset['getByRole'] = (role, options) => this.page.getByRole(role, options)
  getByText: Handset['getByText'] = text => this.page.getByText(text)

  open = () => openAtFacility(this.page)
  /** Without the icons, which are letters of a font of their own. */
  read = async () => (await this.page.locator('body').innerText()).replace(/\p{Co}/gu, '')
  /**
   * Inside the arrow, the bare `sign` is the imported function, not this field, so it doesn't call
   * itself.
   */
  sign = () => sign(this.page)
  printedLabels = () => printedLabels(this.page)

  async pictureOf(name: string) {
    return (await this.page.getByAltText(name).getAttribute('src')) ?? ''
  }

  async touchTag(tag: SimulatedTag) {
    await noOverlay(this.page)
    const outcome = await hold(this.page, tag)
    if (outcome !== 'taken' && outcome !== 'written') throw new Error(`Nobody wanted the tag: ${outcome}`)
  }

  /**
   * The uid is passed as an argument because a function evaluated in the page can't see variables
   * of the test.
   */
  writtenTag({ uid = '' }: SimulatedTag) {
    return this.page.evaluate(uid => ({ uid, text: handset.nfc.writtenTexts()[uid] }), uid)
  }

  async showCode(code: string) {
    const outcome = await this.page.evaluate(code => handset.codes.showCode(code), code)
    if (outcome !== 'taken') throw new Error(`No camera was open: ${outcome}`)
  }
}
