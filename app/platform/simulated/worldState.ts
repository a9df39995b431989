import { observable } from '../observable'

/**
 * One thing about the world around the handset. It stays as it is when the application starts anew, and ends with the
 * browser's tab.
 */
export const worldState = <T>(name: string, initial: T) => {
  const key = `handset.${name}`
  const kept = sessionStorage.getItem(key)
  const state = observable<T>(kept === null ? initial : JSON.parse(kept))

  return {
    ...state,
    /** Whether somebody has ever changed it. */
    isChanged: () => sessionStorage.getItem(key) !== null,
    set(next: T) {
      sessionStorage.setItem(key, JSON.stringify(next))
      state.set(next)
    },
  }
}
