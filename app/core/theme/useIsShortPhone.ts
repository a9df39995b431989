import { useWindowDimensions } from 'react-native'

const SHORT_PHONE = 640

/** Where content fits only without air, and without what says a thing twice. */
export const useIsShortPhone = (): boolean => {
  const { height, fontScale } = useWindowDimensions()
  // Texts twice as large leave half the room.
  return height / fontScale <= SHORT_PHONE
}
