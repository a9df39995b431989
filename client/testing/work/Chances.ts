/** The same course for the same seed. */
export class Chances {
  /**
   * The whole course hangs on this number, so one draw more or less shifts the draws after it.
   */
  private state: number

  constructor(seed: number) {
    this.state = seed
  }

  readonly below = (limit: number): number => Math.floor(this.next() * limit)
  readonly chance = (of: number): boolean => this.next() < of
  readonly pick = <T>(list: readonly T[]): T => list[this.below(list.length)] as T

  /** One at least, when there are any. */
  readonly some = <T>(list: readonly T[]): T[] => {
    // Drawn up front, so that one element stays in even when its neighbours all lose their toss.
    // An empty list gives index 0, which matches nothing, and the result is empty.
    const first = this.below(list.length)
    return list.filter((_, i) => i === first || this.chance(0.5))
  }

  private next(): number {
    this.state = (this.state + 0x6d2b79f5) | 0
    let mixed = Math.imul(this.state ^ (this.state >>> 15), 1 | this.state)
    mixed = (mixed + Math.imul(mixed ^ (mixed >>> 7), 61 | mixed)) ^ mixed
    return ((mixed ^ (mixed >>> 14)) >>> 0) / 2 ** 32
  }
}
