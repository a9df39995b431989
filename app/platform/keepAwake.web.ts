let isWanted = false
let lock: Promise<WakeLockSentinel | undefined> = Promise.resolve(undefined)

const takeLock = async () => {
  try {
    return await navigator.wakeLock.request('screen')
  } catch {
    // A browser without it, or with an empty battery: the display goes dark, and that is all.
    return undefined
  }
}

const renew = () => {
  const former = lock
  lock = former.then(async held => {
    if (isWanted && document.visibilityState === 'visible') return held && !held.released ? held : takeLock()
    await held?.release()
    return undefined
  })
}

// The browser takes the lock back when the page is hidden, and doesn't return it.
document.addEventListener('visibilitychange', renew)

/** Keeps the display on, or lets it go dark again. */
export const setKeepAwake = (isOn: boolean): void => {
  isWanted = isOn
  renew()
}

export const isKeptAwake = (): boolean => isWanted
