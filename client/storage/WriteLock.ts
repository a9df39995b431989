import { RuntimeError } from '@/domain/kernel'
import { Debug } from '../Debug'

/** Nothing can be written now, but the same can be tried again in a while. */
export class WriteBlocked extends RuntimeError {}

type BlockedWriteReporter = (error: RuntimeError) => void

/**
 * Held for the whole of a synchronisation: it stores the server's state of the entities and then deletes the local
 * events, so whatever was written in between would be lost without a word.
 */
export class WriteLock {
  private isHeld = false

  constructor(private readonly reporter?: BlockedWriteReporter) {}

  get held(): boolean {
    return this.isHeld
  }

  hold(): void {
    this.isHeld = true
  }

  release(): void {
    this.isHeld = false
  }

  /** Reports a refused write, and gives the error for whoever asked for it. */
  blocked(what: string, details?: object): RuntimeError {
    const error = new WriteBlocked(`A sync is running, so this was not written: ${what}`, details)
    Debug.warn(`WriteLock: blocked ${what}`, details)
    this.reporter?.(error)
    return error
  }
}
