/*
 * Builds the barrel queries anew only when `em` changes.
 */
import { useMemo } from 'react'
import { useEm } from '@/client'
import { barrelQueries } from './barrelQueries'

export const useSdkBarrels = () => {
  const em = useEm()
  return useMemo(() => barrelQueries(em), [em])
}
