/*
 * Draws the guard around a screen's content and picks the one status that it shows. Status changes
 * arrive through the subscription to the flow, while focus and labels are read through `latest` at
 * each drawing. The buttons answer the shared prompt and not the flow, which waits there for its
 * answer.
 */
import { type ReactNode, useSyncExternalStore } from 'react'
import { isAskingStatus, ScreenGuardBlockingStatus as Status, type StatusLabels } from './blockingStatus'
import type { GuardFlow } from './guardFlow'
import { retryPrompt } from './retryPrompt'
import { ScreenGuard } from './ScreenGuard'
import { useIsPartShown } from './ScreenPart'

export type ScreenGuardUIProps = {
  /** The screen's own loading. */
  isLoading?: boolean
  children?: ReactNode
}

type GuardedScreenProps = ScreenGuardUIProps & {
  flow: GuardFlow
  /**
   * A function, so a change in what it gives redraws nothing by itself.
   */
  latest: () => { isFocused: boolean; customLabels?: StatusLabels }
}

const retry = () => retryPrompt.answer('retry')
const cancel = () => retryPrompt.answer('cancel')

export function GuardedScreen({ flow, latest, isLoading = false, children }: GuardedScreenProps) {
  const { status } = useSyncExternalStore(flow.subscribe, flow.current)
  const { isFocused, customLabels } = latest()
  const isPartShown = useIsPartShown()
  const busyStatus = isLoading ? Status.Loading : status
  // A question that waits for its answer concerns all parts of the screen.
  const shownStatus = isAskingStatus(status) ? status : isPartShown ? busyStatus : Status.None
  return (
    <ScreenGuard
      status={isFocused ? shownStatus : Status.None}
      customLabels={customLabels}
      onRetry={retry}
      onCancel={cancel}
    >
      {children}
    </ScreenGuard>
  )
}
