import { restartApplication } from '@/app/platform/restart'
import { clearSession, TaproSdk } from '@/client'
import { store, storeLogout } from '../store'

/**
 * Ends the session on this device and starts the application anew. The first step takes the screen away that asked for
 * it, so nothing here may need one. What the person recorded stays in the databases.
 */
export async function logout(): Promise<void> {
  store.dispatch(storeLogout())
  await clearSession()
  await TaproSdk.reset()
  await restartApplication()
}
