// biome-ignore lint/correctness/useReactNativePlatformComponents: the browser has a twin of this file
import { Linking, PermissionsAndroid, Platform } from 'react-native'
import type { PermissionAnswer, PermissionsPlatform } from './permissionsPlatform'

/**
 * Keyed by the results that PermissionsAndroid gives. One that is not listed here, or no result,
 * ends as 'unavailable' in `request`.
 */
const ANSWERS: Record<string, PermissionAnswer> = { granted: 'granted', denied: 'denied', never_ask_again: 'blocked' }

export const permissions: PermissionsPlatform = {
  androidApiLevel: Number(Platform.Version),

  async request(names) {
    const systemNames = names.map(name => PermissionsAndroid.PERMISSIONS[name])
    const answers = await PermissionsAndroid.requestMultiple(systemNames)
    // Answers come back under the system's full permission strings, so each short name is
    // translated again to look its answer up.
    return Object.fromEntries(
      names.map(name => [name, ANSWERS[answers[PermissionsAndroid.PERMISSIONS[name]]] ?? 'unavailable']),
    )
  },

  openSettings: () => Linking.openSettings(),
}
