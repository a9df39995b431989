/*
 * Builds the setup that connects the client to the application's store, device storage, logging
 * and crash reports, and hands it to the SDK. The client reports back through callbacks: some
 * change the store, some only send errors to the crash reports, and two set state here that
 * replaces the children with a notice.
 */
import { type ReactNode, useState } from 'react'
import { APP_VERSION } from '@/app/core/build-label'
import { Debug, env, IS_DEV } from '@/app/core/config'
import { deviceStore } from '@/app/core/session'
import {
  closeMenu,
  leaveField,
  selectIsAuthenticated,
  setAccessToken,
  store,
  storeEndOfSession,
} from '@/app/core/store'
import { t } from '@/app/core/texts'
import { type Capture, useSentry } from '@/app/frame/crash-reports'
import { type DatabaseTrouble, SdkProvider, type SdkSetup } from '@/client'
import { createSqliteDriver } from '@/client/sqlite/sqliteDriver'
import { RuntimeError } from '@/domain/kernel'
import { DatabaseNotice } from './DatabaseNotice'
import { Notice } from './Notice'

/** Starts the client with all that it needs of the application. */
export function ClientProvider({ children }: { children: ReactNode }) {
  const { capture } = useSentry('TaproSdk')
  const [isOpenElsewhere, setIsOpenElsewhere] = useState(false)
  // Trouble wins over the other notice, and nothing here clears it, so its notice stays as long as
  // this provider is mounted.
  const [trouble, setTrouble] = useState<DatabaseTrouble>()
  // The initializer keeps one setup for the provider's lifetime, so a render caused by either
  // setter doesn't hand the client a new one. The setters are stable, so its callbacks stay valid.
  const [setup] = useState(() => createSetup(capture, setIsOpenElsewhere, setTrouble))
  return (
    <SdkProvider setup={setup}>
      {trouble ? (
        <DatabaseNotice trouble={trouble} />
      ) : isOpenElsewhere ? (
        <Notice title={t('auth.openElsewhere.title')} subtitle={t('auth.openElsewhere.subtitle')} />
      ) : (
        children
      )}
    </SdkProvider>
  )
}

function createSetup(
  capture: Capture,
  onHeldByOtherTab: (isHeld: boolean) => void,
  showTrouble: (trouble: DatabaseTrouble) => void,
): SdkSetup {
  // This runs during the provider's first render, so a build without a server address fails at
  // once and not at the first request.
  if (!env.BASE_URL) throw new RuntimeError(`The build for "${env.ENV}" names no server: set EXPO_PUBLIC_TAPRO_SERVER.`)
  return {
    baseUrl: env.BASE_URL,
    version: APP_VERSION,
    keyValueStore: deviceStore,
    sqlDriver: createSqliteDriver({ onHeldByOtherTab }),
    debugLogger: IS_DEV ? console : undefined,
    logRequest: IS_DEV && Debug.isEnabledFor('xhrService') ? Debug.logger('xhrService') : undefined,
    onTokenRenewed: accessToken => store.dispatch(setAccessToken(accessToken)),
    onSessionClosed() {
      // Whoever logs out has left the store before. Whoever has yet to log in is not in it, and must go on reading why.
      if (selectIsAuthenticated(store.getState())) store.dispatch(storeEndOfSession())
      // This and the next dispatch run whether or not somebody was logged in.
      store.dispatch(leaveField())
      store.dispatch(closeMenu())
    },
    // The error's own opts are spread last, so a section among them would replace 'blockedWrite'.
    onBlockedWrite: error => capture(error, { section: 'blockedWrite', ...(error.opts as object) }),
    onFailedWrite: error => capture(error, { section: 'failedWrite' }),
    onDatabaseTrouble(trouble) {
      capture(trouble.error, { section: 'databases' })
      showTrouble(trouble)
    },
    onFileLeftOut: error => capture(error, { section: 'fetchFilesForOffline' }),
  }
}
