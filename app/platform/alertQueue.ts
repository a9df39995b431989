import { observable } from './observable'

export type Alert = { title: string; message: string; buttons: readonly string[] }
export type WaitingAlert = Alert & { id: number; answer: (buttonIndex: number) => void }

/** Alerts that the application draws itself, where the platform has none. They show one after the other. */
const createAlertQueue = () => {
  const waiting = observable<readonly WaitingAlert[]>([])
  let lastId = 0

  return {
    show: (alert: Alert) =>
      new Promise<number>(resolve => {
        const id = ++lastId
        const answer = (buttonIndex: number) => {
          waiting.set(waiting.get().filter(other => other.id !== id))
          resolve(buttonIndex)
        }
        waiting.set([...waiting.get(), { ...alert, id, answer }])
      }),
    current: () => waiting.get()[0],
    subscribe: waiting.subscribe,
  }
}

export const alertQueue = createAlertQueue()
