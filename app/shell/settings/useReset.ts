import { useSelector } from 'react-redux'
import { useSentry } from '@/app/components/crash-reports'
import { TaproSdk } from '@/client'
import { sleep } from '@/domain/kernel'
import { logout } from '../core/session/logout'
import { selectUserId } from '../core/store'

const SYNC_WAIT_MS = 5000

/** Erases what the person has on this device, and signs them out. */
export const useReset = () => {
  const userId = useSelector(selectUserId)
  const { capture } = useSentry('SettingsScreen')

  return async () => {
    if (!userId) return
    // A synchronisation that still runs would put back half of what is erased.
    await Promise.race([TaproSdk.client.waitForSync(), sleep(SYNC_WAIT_MS)])
    const erased = await TaproSdk.eraseUserData(userId)
    if (erased.isErr()) capture(erased.error)
    await logout()
  }
}
