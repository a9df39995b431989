import { useEffect, useRef, useState } from 'react'
import type { ResultAsync } from '@/domain/kernel'

/** Whether the sheet was left: what is found after that would answer its next opening. */
export const useIsLeft = () => {
  const isLeft = useRef(false)
  useEffect(
    () => () => {
      isLeft.current = true
    },
    [],
  )
  return isLeft
}

type CodeSearch<Found> = {
  find: (code: string) => ResultAsync<Found>
  /** The scanner rests from then on. */
  onFound: (found: Found) => void
  errorFor: (error: Error) => string
}

/** Looks for what the codes before the camera stand on, one after the other. */
export const useCodeSearch = <Found>({ find, onFound, errorFor }: CodeSearch<Found>) => {
  const [error, setError] = useState<string>()
  const isBusy = useRef(false)
  const isLeft = useIsLeft()

  const search = async (code: string) => {
    if (isBusy.current) return
    isBusy.current = true
    setError(undefined)
    const found = await find(code)
    if (isLeft.current) return
    if (found.isOk()) return onFound(found.value)
    isBusy.current = false
    setError(errorFor(found.error))
  }

  return { error, search: (code: string) => void search(code) }
}
