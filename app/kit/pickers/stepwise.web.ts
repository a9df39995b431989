import type { KeyboardEvent } from 'react'

const STEPS: Record<string, number> = {
  ArrowUp: 1,
  ArrowRight: 1,
  ArrowDown: -1,
  ArrowLeft: -1,
  PageUp: 5,
  PageDown: -5,
  Home: Number.NEGATIVE_INFINITY,
  End: Number.POSITIVE_INFINITY,
}

/** Lets a value be changed without a drag: by the keys that every slider of the web answers. */
export const stepwise = (step: (by: number) => void) => ({
  tabIndex: 0 as const,
  onKeyDown: (event: KeyboardEvent) => {
    const by = STEPS[event.key]
    if (by === undefined) return
    event.preventDefault()
    step(by)
  },
})
