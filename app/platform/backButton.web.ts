import { type BackHandler, createBackPresses } from './backPresses'

const presses = createBackPresses()

/** A press of the back button. Answers whether anybody took it. */
export const pressBack = (): boolean => presses.press()

// Text fields keep their keys to themselves, so this listens before them.
const pressBackWithEscape = (event: KeyboardEvent) => {
  if (event.key === 'Escape' && !event.isComposing && pressBack()) event.preventDefault()
}
addEventListener('keydown', pressBackWithEscape, { capture: true })

// The browser's own back button, and the back gesture of a phone, leave a page for the entry before it. So a second
// entry of the same page lies on top: leaving that one is a press, and when somebody takes it, it comes back.
const TOP = 'top'
const layTopEntry = () => {
  if (history.state !== TOP) history.pushState(TOP, '')
}
// A browser steps over entries that a page adds before anybody has touched it.
addEventListener('pointerdown', layTopEntry, { capture: true })
addEventListener('keydown', layTopEntry, { capture: true })
addEventListener('popstate', () => {
  if (history.state !== TOP && pressBack()) history.forward()
})

/**
 * Listens to the back button until the returned function is called. The level tells how
 * high the listener lies on the screen; screens are on level 0.
 */
export const onBackPress = (handler: BackHandler, level = 0): (() => void) => presses.register(handler, level)
