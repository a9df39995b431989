/** A code that is held in front of the camera counts again after this time. */
const REPEAT_MS = 1500

/** The camera reads a code many times a second. Answers which reads count. */
export const createRepeatedCodes = () => {
  let last: { code: string; atMs: number } | undefined
  return {
    counts(code: string, nowMs: number): boolean {
      if (code === '') return false
      if (last?.code === code && nowMs - last.atMs < REPEAT_MS) return false
      last = { code, atMs: nowMs }
      return true
    },
  }
}
