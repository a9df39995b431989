import { type ReactNode, useSyncExternalStore } from 'react'
import { isAskingStatus, ScreenGuardBlockingStatus as Status, type StatusLabels } from './blockingStatus'
import type { GuardFlow } from './guardFlow'
import { retryPrompt } from './retryPrompt'
import { ScreenGuard } from './ScreenGuard'

export type ScreenGuardUIProps = {
  /** The screen's own loading. */
  isLoading?: boolean
  children?: ReactNode
}

type GuardedScreenProps = ScreenGuardUIProps & {
  flow: GuardFlow
  latest: () => { isFocused: boolean; customLabels?: StatusLabels }
}

const retry = () => retryPrompt.answer('retry')
const cancel = () => retryPrompt.answer('cancel')

export function GuardedScreen({ flow, latest, isLoading = false, children }: GuardedScreenProps) {
  const { status } = useSyncExternalStore(flow.subscribe, flow.current)
  const { isFocused, customLabels } = latest()
  const busyStatus = isLoading && !isAskingStatus(status) ? Status.Loading : status
  return (
    <ScreenGuard
      status={isFocused ? busyStatus : Status.None}
      customLabels={customLabels}
      onRetry={retry}
      onCancel={cancel}
    >
      {children}
    </ScreenGuard>
  )
}
