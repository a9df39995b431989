import type { FocusEvent } from 'react'

/** A browser takes a button that can be seen half for seen, and doesn't scroll to the rest when the keys lead to it. */
export const showFocused = {
  onFocus: ({ target }: FocusEvent) => target.scrollIntoView({ block: 'nearest', inline: 'nearest' }),
}
