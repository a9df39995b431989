import { Animated } from 'react-native'

/** A view that plays the motions of this folder. */
export const MovingView = Animated.View
