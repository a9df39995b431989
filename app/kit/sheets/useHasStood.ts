import { useEffect, useState } from 'react'

/**
 * Whether the part of a sheet or screen that asks has been up for so long. An answer that nothing takes back waits for it:
 * a slow second tap, meant for what opened the sheet, would give it.
 */
export const useHasStood = (milliseconds: number): boolean => {
  const [hasStood, setHasStood] = useState(false)
  useEffect(() => {
    const timer = setTimeout(() => setHasStood(true), milliseconds)
    return () => clearTimeout(timer)
  }, [milliseconds])
  return hasStood
}
