import { useEffect, useState } from 'react'
import type { Barrel } from '@/domain/collection'

const SHOWN_MS = 3000

/** The barrel that was just read, for as long as it takes to see it. */
export const useScannedBarrel = (barrel?: Barrel): Barrel | undefined => {
  const [seen, setSeen] = useState<Barrel>()

  useEffect(() => {
    setSeen(undefined)
    if (!barrel) return
    const timer = setTimeout(() => setSeen(barrel), SHOWN_MS)
    return () => clearTimeout(timer)
  }, [barrel])

  return barrel === seen ? undefined : barrel
}
