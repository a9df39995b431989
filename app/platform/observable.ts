/** A value that others can follow, as React does with an external store. */
export const observable = <T>(initial: T) => {
  let value = initial
  const listeners = new Set<() => void>()

  return {
    get: () => value,
    set(next: T) {
      value = next
      for (const listener of [...listeners]) listener()
    },
    subscribe(listener: () => void) {
      listeners.add(listener)
      return () => void listeners.delete(listener)
    },
  }
}
