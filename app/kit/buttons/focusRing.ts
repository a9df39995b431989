import type { ViewStyle } from 'react-native'

/** Room for the ring that the focus draws around a button. What scrolls would cut it off: there it needs this padding. */
export const RING_WIDTH = 3

/** For what fills the width of its list or frame: the ring is drawn inside. */
export const ringInside: ViewStyle = { outlineOffset: -2 }
