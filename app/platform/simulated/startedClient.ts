import { type TaproClient, TaproSdk } from '@/client'
import { sleep } from '@/domain/kernel'

/** Who looks around the handset may be earlier than the application that knows what lies there. */
export const startedClient = async (): Promise<TaproClient> => {
  while (!TaproSdk.isInitialized) await sleep(100)
  return TaproSdk.client
}

/** Calls back after each synchronisation: the handset may know of other things then. Gives the function that ends it. */
export const followSyncs = (listener: () => void): (() => void) => {
  const ending = startedClient().then(client =>
    client.onSyncProgress(({ phase }) => {
      if (phase === 'exchanging') void client.waitForSync().then(listener)
    }),
  )
  return () => void ending.then(end => end())
}
