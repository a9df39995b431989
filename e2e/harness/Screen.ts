import type { SimulatedTag } from '@/app/platform/simulated/nfc'

/** What a person finds things on: the page of a browser, or the simulated Android. */
export interface Screen<Found = Findable> {
  getByRole(
    role: 'button' | 'checkbox' | 'heading' | 'radio' | 'tab' | 'textbox',
    options: { name: string; exact?: boolean },
  ): Found
  getByText(text: string | RegExp): Found
}

export interface Findable {
  waitFor(): Promise<void>
  tap(): Promise<void>
  fill(text: string): Promise<void>
  textContent(): Promise<string | null>
  /** Where there are several, the one that comes first. */
  first(): Findable
  /** Where there are several, the one that lies on top. */
  last(): Findable
}

/** A handset in somebody's hands, with what it is held to. */
export interface Handset extends Screen {
  readonly network: { turnOff(): unknown; turnOn(): unknown }
  /** Opens the application where the facility is. */
  open(): Promise<void>
  /** All that can be read, one text a line. */
  read(): Promise<string>
  /** The address of a picture by its name. */
  pictureOf(name: string): Promise<string>
  /** Holds the handset to a tag, once it waits for one. */
  touchTag(tag: SimulatedTag): Promise<void>
  /** The tag with what this handset has written on it. */
  writtenTag(tag: SimulatedTag): Promise<SimulatedTag>
  /** Holds a code before the camera, once that is open. */
  showCode(code: string): Promise<void>
  /** Lets the farmer sign with a finger, and has the note printed. */
  sign(): Promise<void>
  /** What came out of the printer, the latest last. */
  printedLabels(): Promise<string[]>
}
