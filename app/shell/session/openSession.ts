import type { QueryClient } from '@tanstack/react-query'
import { chooseActiveRole, forgetStoredPerson, storeTokens, type TokenPair } from '@/app/core/session'
import { setAccessToken, setActiveRole, setIsAuthenticated, setUserData, store } from '@/app/core/store'
import { confirmedWrites } from '@/app/frame/guard'
import { setSession, TaproSdk } from '@/client'
import { loadSessionProfile } from './restoreSession'

/**
 * Opens a session with fresh tokens. Without a profile, as on a bad line, the person can begin all the same; it is
 * loaded later. An earlier session may have ended without a restart, so first nothing of it may be left: its person
 * would sign what this one does.
 */
export async function openSession(tokens: TokenPair, answers: QueryClient): Promise<void> {
  const { accessToken } = tokens
  await confirmedWrites.settled()
  await forgetStoredPerson()._unwrapOrThrow()
  await TaproSdk.reset()
  answers.removeQueries()

  setSession(accessToken)
  await storeTokens(tokens)._unwrapOrThrow()
  const session = await loadSessionProfile()
  if (session) {
    store.dispatch(setUserData(session))
    return
  }
  const activeRole = await chooseActiveRole(accessToken)._unwrapOrThrow()
  store.dispatch(setAccessToken(accessToken))
  if (activeRole) store.dispatch(setActiveRole(activeRole))
  store.dispatch(setIsAuthenticated(true))
}
