import type { ReactNode } from 'react'
import type { Load } from '@/app/frame/queries'
import { Hint } from './Hint'
import { LoadFailed } from './LoadFailed'

export type LoadedProps<Answer> = {
  /** What the content is about. Nothing of it is drawn before that is there. */
  load?: Load<Answer>
  /** What is said when it could not be loaded. */
  failedLabel?: string
  /** What is said in the place of an empty list. */
  hint?: string
  children: ReactNode | ((answer: Answer) => ReactNode)
}

/** The branches of a load. An answer outlives a later load that fails, unless that asked something else. */
export function Loaded<Answer>({ load, failedLabel, hint, children }: LoadedProps<Answer>): ReactNode {
  if (!load) return children as ReactNode
  const hasFailed = load.error !== undefined && !load.loading
  if (hasFailed && !load.isCurrent) return <LoadFailed load={load} label={failedLabel} />
  if (!load.hasAnswer) return null

  const isEmpty = hint !== undefined && Array.isArray(load.result) && load.result.length === 0
  return (
    <>
      {hasFailed && <LoadFailed isCompact load={load} label={failedLabel} />}
      {isEmpty ? <Hint text={hint} /> : typeof children === 'function' ? children(load.result) : children}
    </>
  )
}
