import { useEffect, useState } from 'react'
import { ScreenGuard, ScreenGuardBlockingStatus } from '@/app/frame/guard'
import { SyncConflictsDialog } from '@/app/frame/sync/SyncConflictsDialog'
import { Later, type LaterPart, Waiting } from './Later'
import { useRestoreSession } from './session/useRestoreSession'
import type { Credentials } from './sign-in/SigninForm'
import { SigninScreen } from './sign-in/SigninScreen'

// Whoever signs in first needs none of the screens behind the sign-in.
const rolesRouter: LaterPart = { load: async () => (await import('./roles/RolesRouter')).RolesRouter }

const restoreFailed = { [ScreenGuardBlockingStatus.Error]: 'auth.restoreFailedLabel' } as const

/** What the whole window shows: the way back into a session, the work of a role, or the sign-in. */
export function Router({ entered }: { entered?: Credentials }) {
  const [credentials, setCredentials] = useState(entered)
  const { isRestoring, isRestoreFailed, isRestoreCancelled, isAuthenticated, retryRestore, cancelRestore } =
    useRestoreSession({ isFirstVisit: entered !== undefined })
  // What was typed at the first visit opens one session, and not another one when that has ended.
  useEffect(() => {
    if (isAuthenticated) setCredentials(undefined)
  }, [isAuthenticated])

  return (
    <>
      <ScreenGuard
        status={isRestoreFailed ? ScreenGuardBlockingStatus.Error : ScreenGuardBlockingStatus.None}
        customLabels={restoreFailed}
        onRetry={retryRestore}
        onCancel={cancelRestore}
      >
        {isRestoring || isRestoreFailed ? (
          <Waiting />
        ) : isAuthenticated ? (
          <Later part={rolesRouter} />
        ) : (
          <SigninScreen entered={credentials} onBack={isRestoreCancelled ? retryRestore : undefined} />
        )}
      </ScreenGuard>
      <SyncConflictsDialog />
    </>
  )
}
