import { useEffect, useState } from 'react'

const SETTLED_MS = 200

/** A text that somebody is typing, as it stood when they last paused: a search need not run at every key. */
export const useSettled = (text: string): string => {
  const [settled, setSettled] = useState(text)
  useEffect(() => {
    const pause = setTimeout(setSettled, SETTLED_MS, text)
    return () => clearTimeout(pause)
  }, [text])
  return settled
}
