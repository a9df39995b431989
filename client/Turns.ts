import { sleep } from '@/domain/kernel'

/** Longer than that, and people notice that nothing answers them. */
const TURN_MS = 30

/** Cuts long work into turns, between which the screen answers. */
export class Turns {
  private beganAt = Date.now()

  get isOver(): boolean {
    return Date.now() - this.beganAt > TURN_MS
  }

  /** To be awaited when a turn is over. */
  async next(): Promise<void> {
    await sleep(0)
    this.beganAt = Date.now()
  }
}
