import { View } from 'react-native'

/** A view that plays the motions of this folder. An animated one would lose the keyframes on its way to the page. */
export const MovingView = View
