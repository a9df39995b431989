import { type RefObject, useEffect, useState } from 'react'

type ModalHandle = { open: () => void; close: () => void }

/** Lets the holder of the ref open and close a sheet that has neither data nor an answer. */
export const useModalControllerRef = (ref?: RefObject<ModalHandle | null>): boolean => {
  const [isOpen, setIsOpen] = useState(false)
  useEffect(() => {
    if (!ref) return
    ref.current = { open: () => setIsOpen(true), close: () => setIsOpen(false) }
    return () => {
      ref.current = null
    }
  }, [ref])
  return isOpen
}
