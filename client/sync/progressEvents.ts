export interface SyncProgressEvent {
  /** Waiting for the server, or storing what it sent. */
  phase: 'exchanging' | 'processing'
  done: number
  total: number
}

export type SyncProgressListener = (progress: SyncProgressEvent) => void

/** An answer holds thousands of entities, and no screen follows each of them. */
const REPORT_EVERY_MS = 100

/** Counts what is stored, and reports the first, the last and what comes at a time to be seen. */
export function countStored(total: number, report: SyncProgressListener, now = Date.now): () => void {
  let done = 0
  let reportedAt = Number.NEGATIVE_INFINITY
  return () => {
    done++
    const time = now()
    if (done < total && time - reportedAt < REPORT_EVERY_MS) return
    reportedAt = time
    report({ phase: 'processing', done, total })
  }
}
