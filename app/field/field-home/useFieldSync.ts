/*
 * Runs a synchronisation as a conversation: ask, check the connection, synchronise, and ask again
 * if that failed. The prompt state drives the dialog, while the status state drives the loading
 * guard and its label. A promise links the two sides, as the loop in synchronize waits until a
 * button of the dialog calls answer.
 */
import { useRef, useState } from 'react'
import type { TextKey } from '@/app/core/texts'
import { ScreenGuardBlockingStatus } from '@/app/frame/guard'
import { useSdkSync } from '@/app/frame/sync'
import { hasInternetConnection } from './hasInternetConnection'

/** What the driver is asked. */
export const FieldSyncPrompt = {
  None: 'none',
  Confirm: 'confirm',
  NoConnection: 'noConnection',
  Failed: 'failed',
} as const
export type FieldSyncPrompt = (typeof FieldSyncPrompt)[keyof typeof FieldSyncPrompt]

const FieldSyncStatus = { Idle: 'idle', Checking: 'checking', Syncing: 'syncing' } as const
type FieldSyncStatus = (typeof FieldSyncStatus)[keyof typeof FieldSyncStatus]

const labelOf: Record<FieldSyncStatus, TextKey | undefined> = {
  [FieldSyncStatus.Idle]: undefined,
  [FieldSyncStatus.Checking]: 'field.home.sync.checkingLabel',
  [FieldSyncStatus.Syncing]: 'field.home.sync.syncingLabel',
}

/** A synchronisation in the field: only when the driver asks for it, and as often as the driver wants to try. */
export const useFieldSync = ({ onSynchronized }: { onSynchronized: () => void }) => {
  const { sync } = useSdkSync()
  const [prompt, setPrompt] = useState<FieldSyncPrompt>(FieldSyncPrompt.None)
  const [status, setStatus] = useState<FieldSyncStatus>(FieldSyncStatus.Idle)
  // Holds the resolve function of the open question. It is a ref because storing it needs no
  // render and the button handlers must reach the latest one.
  const receiver = useRef<(isYes: boolean) => void>(undefined)

  const ask = (question: FieldSyncPrompt) =>
    new Promise<boolean>(receive => {
      receiver.current = receive
      setPrompt(question)
    })
  const answer = (isYes: boolean) => {
    // The receiver is cleared before it is called, so a second tap on a button finds undefined and
    // does nothing.
    const receive = receiver.current
    receiver.current = undefined
    setPrompt(FieldSyncPrompt.None)
    receive?.(isYes)
  }

  /** Gives what the driver must be asked then. */
  const attempt = async (): Promise<FieldSyncPrompt> => {
    setStatus(FieldSyncStatus.Checking)
    // Without a connection the synchronisation is not started at all, and the driver gets a
    // different question than after a failed one.
    if (!(await hasInternetConnection())) return FieldSyncPrompt.NoConnection
    setStatus(FieldSyncStatus.Syncing)
    const synced = await sync()
    return synced.isOk() ? FieldSyncPrompt.None : FieldSyncPrompt.Failed
  }
  // For example, Confirm is accepted, the server is not reached, and the loop asks NoConnection.
  // If the driver retries and sync succeeds, attempt gives None, the loop ends and onSynchronized
  // runs. Cancelling any question returns early, without onSynchronized.
  const synchronize = async () => {
    let question: FieldSyncPrompt = FieldSyncPrompt.Confirm
    while (question !== FieldSyncPrompt.None) {
      if (!(await ask(question))) return
      // The status goes back to Idle however the attempt ends, even when it throws. Otherwise the
      // screen would stay blocked, and the next question would be asked behind the loading guard.
      question = await attempt().finally(() => setStatus(FieldSyncStatus.Idle))
    }
    onSynchronized()
  }

  return {
    prompt,
    onConfirm: () => answer(true),
    onCancel: () => answer(false),
    synchronize: () => void synchronize(),
    guardStatus: status === FieldSyncStatus.Idle ? ScreenGuardBlockingStatus.None : ScreenGuardBlockingStatus.Loading,
    guardLabels: { [ScreenGuardBlockingStatus.Loading]: labelOf[status] },
  }
}
