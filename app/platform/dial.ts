import { Linking } from 'react-native'

/** Opens the handset's telephone with a number in international form. Where there is none, nothing happens. */
export const dial = (number: string): void => {
  // Asked first, newer systems would deny that they have a telephone: they keep from us what else is installed.
  Linking.openURL(`tel:${number}`).catch(() => {})
}
