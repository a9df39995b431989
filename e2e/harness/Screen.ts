/** What a person finds things on: the page of a browser, or the simulated Android. */
export interface Screen<Found = Findable> {
  getByRole(
    role: 'button' | 'checkbox' | 'heading' | 'radio' | 'textbox',
    options: { name: string; exact?: boolean },
  ): Found
}

export interface Findable {
  waitFor(): Promise<void>
  tap(): Promise<void>
  fill(text: string): Promise<void>
  /** Where there are several, the one that lies on top. */
  last(): Findable
}
