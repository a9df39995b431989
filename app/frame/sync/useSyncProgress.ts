import { useEffect, useState } from 'react'
import { type SyncProgressEvent, useSdk } from '@/client'

/** How far the running synchronisation is. Nothing before its first word. */
export const useSyncProgress = (): SyncProgressEvent | undefined => {
  const sdk = useSdk()
  const [progress, setProgress] = useState<SyncProgressEvent>()
  useEffect(() => (sdk.isInitialized ? sdk.client.onSyncProgress(setProgress) : undefined), [sdk])
  return progress
}
