/** Takes a step at the first call and gives its outcome to every later one. After a failure the next call tries again. */
export const succeedOnce = <T>(step: () => Promise<T>): (() => Promise<T>) => {
  let outcome: Promise<T> | undefined
  return () => {
    outcome ??= step().catch(error => {
      outcome = undefined
      throw error
    })
    return outcome
  }
}
