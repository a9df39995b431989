import { observable } from '../observable'
import type { Orientation } from '../orientation'

/** How the application last held the screen. */
export const simulatedOrientation = observable<Orientation>('portrait')
