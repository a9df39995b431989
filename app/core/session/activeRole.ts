import { rolesOfAccessToken } from '@/client'
import { errAsync, fromThrowable, okAsync, type ResultAsync } from '@/domain/kernel'
import { STORAGE_KEYS } from '../config/storageKeys'
import { deviceStore } from './deviceStore'
import { firstSupportedRole, isSupportedRole } from './roles'

const { ACTIVE_USER_ROLE } = STORAGE_KEYS

export const storeActiveRole = (role: string): ResultAsync<void> => deviceStore.write({ [ACTIVE_USER_ROLE]: role })

/** The role that the person chose last, as long as the token still grants it; else the first that there are screens for. */
export const chooseActiveRole = (accessToken: string): ResultAsync<string | undefined> => {
  const roles = fromThrowable(rolesOfAccessToken)(accessToken)
  if (roles.isErr()) return errAsync(roles.error)
  return deviceStore.read([ACTIVE_USER_ROLE]).andThen(stored => {
    const chosen = stored[ACTIVE_USER_ROLE]
    if (isSupportedRole(chosen) && roles.value.includes(chosen)) return okAsync(chosen)

    const first = firstSupportedRole(roles.value) ?? roles.value[0]
    return first === undefined ? okAsync(undefined) : storeActiveRole(first).map(() => first)
  })
}
