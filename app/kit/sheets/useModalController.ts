import { type RefObject, useCallback, useEffect, useMemo, useRef, useState } from 'react'

/** A sheet closes without an animation; its data goes one turn later. */
export const SHEET_CLOSE_MS = 0

export type SheetHandle = { close: () => void }

export type ModalController<Data, Result> = {
  ref: RefObject<SheetHandle | null>
  isOpen: boolean
  /** What the sheet shows. It draws nothing while this is empty. */
  data: Data | undefined
  /** Counts the openings. As the `key` of what has a state, it lets that begin anew each time. */
  opening: number
  /** Opens the sheet. Resolves with the answer, or with nothing when it was closed without a choice. */
  open: (data: Data) => Promise<Result | undefined>
  /** Answers the opening and closes the sheet. */
  resolve: (result?: Result) => void
}

/** Opens a sheet as one step that a screen can wait for. */
export const useModalController = <Data, Result = string>(): ModalController<Data, Result> => {
  const ref = useRef<SheetHandle>(null)
  const [data, setData] = useState<Data>()
  const [isOpen, setIsOpen] = useState(false)
  const [opening, setOpening] = useState(0)
  const receiver = useRef<(result: Result | undefined) => void>(undefined)
  const clearing = useRef<ReturnType<typeof setTimeout>>(undefined)

  const answer = useCallback((result: Result | undefined) => {
    clearTimeout(clearing.current)
    const receive = receiver.current
    receiver.current = undefined
    receive?.(result)
  }, [])

  const open = useCallback(
    (next: Data) => {
      answer(undefined)
      setData(() => next)
      setIsOpen(true)
      setOpening(count => count + 1)
      return new Promise<Result | undefined>(receive => {
        receiver.current = receive
      })
    },
    [answer],
  )

  const resolve = useCallback(
    (result?: Result) => {
      setIsOpen(false)
      answer(result)
      clearing.current = setTimeout(() => setData(undefined), SHEET_CLOSE_MS)
    },
    [answer],
  )

  useEffect(
    () => () => {
      clearTimeout(clearing.current)
      ref.current?.close()
    },
    [],
  )

  return useMemo(() => ({ ref, isOpen, data, opening, open, resolve }), [isOpen, data, opening, open, resolve])
}

/** Wait for this between the answer of one sheet and the opening of the next. */
export const afterSheetClose = (): Promise<void> => new Promise(resolve => setTimeout(resolve, SHEET_CLOSE_MS + 20))
