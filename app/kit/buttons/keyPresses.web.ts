import type { KeyboardEvent } from 'react'
import type { Role } from 'react-native'

const STEPS: Partial<Record<string, number>> = { ArrowDown: 1, ArrowRight: 1, ArrowUp: -1, ArrowLeft: -1 }

/**
 * The web's pressable answers the keys that press a button. A person expects the space key on choices and switches too,
 * and the arrow keys among what belongs together: the entries of a menu, choices, tabs.
 */
export const keyPresses = (role: Role, onPress: (() => void) | undefined) => {
  if (role === 'button' || !onPress) return {}
  return {
    onKeyDown: (event: KeyboardEvent<HTMLElement>) => {
      const step = STEPS[event.key]
      if (step) return walk(event, role, step)
      if (event.key !== ' ') return
      event.preventDefault()
      onPress()
    },
  }
}

/** From the last to the first, too. */
function walk(event: KeyboardEvent<HTMLElement>, role: Role, step: number) {
  const group = event.currentTarget.closest('[role=menu], [role=radiogroup], [role=tablist]')
  if (!group) return
  event.preventDefault()
  const members = [...group.querySelectorAll<HTMLElement>(`[role=${role}]:not([aria-disabled=true])`)]
  members.at((members.indexOf(event.currentTarget) + step) % members.length)?.focus()
}
