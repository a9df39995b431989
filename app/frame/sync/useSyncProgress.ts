import { useEffect, useState } from 'react'
import { type SyncProgress, useSdk } from '@/client'

/** How far the running synchronisation is. Nothing before its first word. */
export const useSyncProgress = (): SyncProgress | undefined => {
  const sdk = useSdk()
  const [progress, setProgress] = useState<SyncProgress>()
  useEffect(() => (sdk.isInitialized ? sdk.client.onSyncProgress(setProgress) : undefined), [sdk])
  return progress
}
