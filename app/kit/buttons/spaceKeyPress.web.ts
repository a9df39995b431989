import type { KeyboardEvent } from 'react'
import type { Role } from 'react-native'

/** The web's pressable answers the space key on buttons alone, but a person expects it on choices and switches too. */
export const spaceKeyPress = (role: Role, onPress: (() => void) | undefined) => {
  if (role === 'button' || !onPress) return {}
  return {
    onKeyDown: (event: KeyboardEvent) => {
      if (event.key !== ' ') return
      event.preventDefault()
      onPress()
    },
  }
}
