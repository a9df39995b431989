/*
 * Turns the store's sync and debug flags into props for ScreenTitleRow, so that a screen hands in
 * the rest.
 */
import { useSelector } from 'react-redux'
import { selectIsDebugMode, selectIsSyncing, selectIsSyncingError } from '@/app/core/store/selectors'
import { ScreenTitleRow, type ScreenTitleRowProps } from './ScreenTitleRow'

/** The header of an inner screen. It shows how the synchronisation stands. */
export function NavHeader(props: Omit<ScreenTitleRowProps, 'sync' | 'isDebugMode'>) {
  const isSyncing = useSelector(selectIsSyncing)
  const hasFailed = useSelector(selectIsSyncingError)
  const isDebugMode = useSelector(selectIsDebugMode)
  // Running wins: with both flags set, the error stays hidden until the sync has stopped.
  const sync = isSyncing ? 'running' : hasFailed ? 'failed' : undefined
  return <ScreenTitleRow {...props} sync={sync} isDebugMode={isDebugMode} />
}
