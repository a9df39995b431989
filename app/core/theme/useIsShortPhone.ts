import { useWindowDimensions } from 'react-native'

const SHORT_PHONE = 640

/** Where content fits only without air, and without what says a thing twice. */
export const useIsShortPhone = (): boolean => useWindowDimensions().height <= SHORT_PHONE
