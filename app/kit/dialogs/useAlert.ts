import { useCallback, useRef } from 'react'
import { lookUp } from '@/app/core/texts'
import { showAlert } from '@/app/platform/alerts'

type AlertOptions<Value> = {
  /** Text keys. A default text shows when the table has none under its key. */
  title: string
  defaultTitle?: string
  message: string
  defaultMessage?: string
  buttons: readonly { text: string; defaultText?: string; returnValue: Value }[]
}

/** Gives a function that shows the system's alert and resolves with the value of the pressed button. */
export const useAlert = <Value>(options: AlertOptions<Value>): (() => Promise<Value>) => {
  const latest = useRef(options)
  latest.current = options

  return useCallback(async () => {
    const { title, defaultTitle, message, defaultMessage, buttons } = latest.current
    const pressed = await showAlert({
      title: lookUp(title, {}, defaultTitle),
      message: lookUp(message, {}, defaultMessage),
      buttons: buttons.map(({ text, defaultText }) => lookUp(text, {}, defaultText)),
    })
    return (buttons[pressed] as (typeof buttons)[number]).returnValue
  }, [])
}
