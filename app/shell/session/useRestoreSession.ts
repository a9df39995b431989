/*
 * Brings back a stored session when the app starts and tells the caller how far that has got. Each
 * attempt runs in an effect: it loads the session, from the server or the device, and puts it into
 * the client and the store. Raising the attempt number runs the effect again.
 */
import { useCallback, useEffect, useState } from 'react'
import { useSelector } from 'react-redux'
import { FIELD_USER_ROLES, getIsInField, hasStoredSession, readSessionData, type SessionData } from '@/app/core/session'
import {
  enterField,
  selectIsAuthenticated,
  selectIsNetworkConnected,
  setUserData,
  store,
  storeEndOfSession,
} from '@/app/core/store'
import { useSentry } from '@/app/frame/crash-reports'
import { setSession } from '@/client'
import { sleep, type UserRole } from '@/domain/kernel'
import { restoreOnlineSession } from './restoreSession'

/** The client opens its databases in this time, and the handset finds out whether there is a network. */
const FIRST_WAIT_MS = 2000

/**
 * Without a network the device alone is asked. Undefined does not tell why there is no session;
 * `restore` finds that out from what is still stored.
 */
const loadSession = async (): Promise<SessionData | undefined> =>
  selectIsNetworkConnected(store.getState()) ? restoreOnlineSession() : readSessionData()._unwrapOrThrow()

async function resume(session: SessionData): Promise<void> {
  // The client gets the token first, since whatever renders on the new user data may send requests
  // at once.
  setSession(session.accessToken)
  store.dispatch(setUserData(session))
  const isFieldRole = FIELD_USER_ROLES.includes(session.activeRole as UserRole)
  if (isFieldRole && (await getIsInField().unwrapOr(false))) store.dispatch(enterField())
}

/** Finds the session of whoever signed in earlier, with or without a network. On a first visit there is none. */
export function useRestoreSession({ isFirstVisit }: { isFirstVisit: boolean }) {
  const isAuthenticated = useSelector(selectIsAuthenticated)
  const { capture } = useSentry('useRestoreSession')
  const [attempt, setAttempt] = useState(1)
  const [state, setState] = useState<'restoring' | 'failed' | 'cancelled' | 'done'>(isFirstVisit ? 'done' : 'restoring')

  useEffect(() => {
    if (isFirstVisit) return
    let isCurrent = true
    const restore = async (): Promise<boolean> => {
      // A retry skips this wait, which only the start needs.
      if (attempt === 1) await sleep(FIRST_WAIT_MS)
      if (!isCurrent) return false
      // Noted before loading, because a refused renewal clears what is stored.
      const wasStored = await hasStoredSession()._unwrapOrThrow()
      const session = await loadSession()
      if (session) {
        if (isCurrent) await resume(session)
        return true
      }
      // Still stored but not restored: this counts as a failure, and the person can retry.
      if (await hasStoredSession()._unwrapOrThrow()) return false
      // It was there and is now gone, so the session has ended, which differs from never having
      // had one.
      if (wasStored && isCurrent) store.dispatch(storeEndOfSession())
      return true
    }
    const run = async () => {
      const hasSucceeded = await restore().catch(error => {
        capture(error)
        return false
      })
      if (isCurrent) setState(hasSucceeded ? 'done' : 'failed')
    }
    void run()
    return () => {
      isCurrent = false
    }
  }, [attempt, capture, isFirstVisit])

  return {
    isAuthenticated,
    isRestoring: state === 'restoring',
    isRestoreFailed: state === 'failed',
    isRestoreCancelled: state === 'cancelled',
    retryRestore: useCallback(() => {
      setState('restoring')
      setAttempt(last => last + 1)
    }, []),
    /** What is stored stays, and the next start tries again. */
    cancelRestore: useCallback(() => setState('cancelled'), []),
  }
}
