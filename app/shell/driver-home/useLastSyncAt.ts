import { useIsFocused } from '@react-navigation/native'
import { useEffect, useState } from 'react'
import { useSelector } from 'react-redux'
import { type RootState, selectUserId } from '@/app/core/store'
import { useDatetime } from '@/app/frame/dates'
import { useSdkSync } from '@/app/frame/sync'
import { type CDateTime, CDuration } from '@/domain/kernel'

const SYNC_INTERVAL = CDuration.fromObject({ hour: 8 })
const READ_AGAIN_MS = 60_000

type LastSync = { result?: CDateTime; sinceLastSync?: CDuration }

/** Whether the data on the device is too old to work with in the field. */
const needsSync = ({ sinceLastSync }: LastSync): boolean => !sinceLastSync || sinceLastSync >= SYNC_INTERVAL

/** When the person last synchronised. Read anew with each return to the screen, and while it stays open. */
export function useLastSyncAt() {
  const { getLastSyncAt } = useSdkSync()
  const { getDatetime } = useDatetime()
  const userId = useSelector(selectUserId)
  const timeCorrection = useSelector((state: RootState) => state.location.timeOffsetMsec)
  const isFocused = useIsFocused()
  const [lastSync, setLastSync] = useState<LastSync>()

  // biome-ignore lint/correctness/useExhaustiveDependencies: another person has synchronised at another time, and a corrected clock gives another age
  useEffect(() => {
    if (!isFocused) return
    let isCurrent = true
    const read = async () => {
      const result = await getLastSyncAt()
      if (isCurrent) setLastSync({ result, sinceLastSync: result && getDatetime().diff(result) })
    }
    void read()
    const readingAgain = setInterval(read, READ_AGAIN_MS)
    return () => {
      isCurrent = false
      clearInterval(readingAgain)
    }
  }, [isFocused, userId, timeCorrection, getLastSyncAt, getDatetime])

  const isSyncRequired = lastSync !== undefined && needsSync(lastSync)
  return {
    ...lastSync,
    loading: lastSync === undefined,
    isSyncRequired,
    /** The data may only look old: a restart forgets how far the clock is off. */
    isClockInDoubt: isFocused && isSyncRequired && lastSync.result !== undefined && timeCorrection === undefined,
  }
}
