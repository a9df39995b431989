import { useEffect, useRef, useState } from 'react'
import type { EntityId } from '@/domain/kernel'

type RowFlash = { id: EntityId; isAccepted: boolean; nonce: number }

const FLASH_MS = 1100

/** What was scanned flashes once in its list, and not again when the list is drawn anew. */
export const useRowFlash = () => {
  const [flash, setFlash] = useState<RowFlash>()
  const nonce = useRef(0)
  useEffect(() => {
    if (!flash) return
    const ending = setTimeout(() => setFlash(undefined), FLASH_MS)
    return () => clearTimeout(ending)
  }, [flash])

  const start = (id: EntityId, isAccepted = true) => {
    nonce.current++
    setFlash({ id, isAccepted, nonce: nonce.current })
  }
  return [flash, start] as const
}
