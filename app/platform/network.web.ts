import { simulatedNetwork } from './simulated/network'

/** Tells at once and at every change whether there is a network. Gives the function that ends it. */
export const watchNetwork = (listener: (isConnected: boolean) => void): (() => void) => {
  const isConnected = () => navigator.onLine && simulatedNetwork.current()
  const report = () => listener(isConnected())
  report()
  addEventListener('online', report)
  addEventListener('offline', report)
  const unsubscribe = simulatedNetwork.subscribe(report)
  return () => {
    removeEventListener('online', report)
    removeEventListener('offline', report)
    unsubscribe()
  }
}
