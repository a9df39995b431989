/** The system scrolls by itself to what has the focus. */
export const showFocused = {}
