import type { Role } from 'react-native'

/** The system handles the keys of a handset by itself. */
export const keyPresses = (_role: Role, _onPress: (() => void) | undefined) => ({})
