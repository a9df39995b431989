import type { ReactNode } from 'react'
import { useLayerBackButton } from '@/app/kit/layers'
import {
  defaultLabels,
  isAskingStatus,
  isWritingStatus,
  ScreenGuardBlockingStatus as Status,
  type StatusLabels,
} from './blockingStatus'
import { GuardOverlay } from './GuardOverlay'

type ScreenGuardProps = {
  status: Status
  /** Laid over the usual labels. */
  customLabels?: StatusLabels
  onRetry?: () => void
  onCancel?: () => void
  children?: ReactNode
}

const stay = () => {}

/** Shows its children, and covers the whole screen while they must not be touched. */
export function ScreenGuard({ status, customLabels, children, onRetry, onCancel }: ScreenGuardProps) {
  const label = { ...defaultLabels, ...customLabels }[status]
  // Whoever left during a write would think that it was lost. A synchronisation can be left.
  useLayerBackButton('busy', isWritingStatus(status) ? stay : undefined)

  return (
    <>
      {children}
      {status !== Status.None && (
        <GuardOverlay isPrompt={isAskingStatus(status)} label={label} onRetry={onRetry} onCancel={onCancel} />
      )}
    </>
  )
}
