import { observable } from '@/app/platform/observable'
import { isAskingStatus, ScreenGuardBlockingStatus as Status } from './blockingStatus'

type Operation = { status: Status }
export type ChangeStatus = (status: Status) => void

type GuardState = {
  status: Status
  /** Grows after synchronisations. Screens load anew when it does. */
  version: number
}

/**
 * What a screen's guard is busy with. An operation holds a status until it ends, so that the end of one never takes the
 * overlay from another that still runs.
 */
export const createOperations = () => {
  const state = observable<GuardState>({ status: Status.None, version: 1 })
  let running: readonly Operation[] = []

  const show = () => {
    const top = running.find(({ status }) => isAskingStatus(status)) ?? running.at(-1)
    const status = top?.status ?? Status.None
    if (status !== state.get().status) state.set({ ...state.get(), status })
  }

  return {
    current: state.get,
    subscribe: state.subscribe,
    raiseVersion: () => state.set({ ...state.get(), version: state.get().version + 1 }),

    async run<T>(status: Status, work: (changeStatus: ChangeStatus) => Promise<T>): Promise<T> {
      const operation = { status }
      running = [...running, operation]
      show()
      try {
        return await work(next => {
          operation.status = next
          show()
        })
      } finally {
        running = running.filter(other => other !== operation)
        show()
      }
    },
  }
}
