import { permissions } from '@/app/platform/permissions'
import type { HandsetPermission } from '@/app/platform/permissionsPlatform'
import { AccessDenied, err, fromPromise, ok, okAsync, type Result, type ResultAsync } from '@/domain/kernel'

/** The user refused for good: only the system settings can allow it again. */
export class BluetoothPermissionBlocked extends AccessDenied {}

/** From this version on Android asks for Bluetooth itself, before that for the position that a search could tell. */
const ASKS_FOR_BLUETOOTH = 31

const BLUETOOTH: readonly HandsetPermission[] = ['BLUETOOTH_CONNECT', 'BLUETOOTH_SCAN']

const ensureAllowed = (names: readonly HandsetPermission[]): ResultAsync<void> => {
  if (names.length === 0) return okAsync()
  return fromPromise(permissions.request(names)).andThen((answers): Result<void> => {
    const given = names.map(name => answers[name])
    if (given.every(answer => answer === 'granted')) return ok()
    if (given.includes('blocked')) return err(new BluetoothPermissionBlocked('Bluetooth permission is blocked'))
    return err(new AccessDenied('Bluetooth permission was not granted'))
  })
}

const namesFor = (before: readonly HandsetPermission[]) =>
  permissions.androidApiLevel >= ASKS_FOR_BLUETOOTH ? BLUETOOTH : before

export const ensureBluetoothPermission = (): ResultAsync<void> => ensureAllowed(namesFor([]))

export const ensureBluetoothScanPermission = (): ResultAsync<void> => ensureAllowed(namesFor(['ACCESS_FINE_LOCATION']))
