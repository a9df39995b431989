import { useEffect, useState } from 'react'

/** What was found for the latest key. The earlier answer stays until then, and one that comes too late is dropped. */
export const useLatestFound = <Found>(
  nothing: Found,
  find: (() => Promise<Found>) | undefined,
  key: readonly unknown[],
): Found => {
  const [found, setFound] = useState(nothing)

  useEffect(() => {
    if (!find) return setFound(nothing)
    let isLate = false
    void find().then(answer => {
      if (!isLate) setFound(answer)
    })
    return () => {
      isLate = true
    }
    // biome-ignore lint/correctness/useExhaustiveDependencies: the key stands for all that `find` depends on
  }, key)

  return found
}
