import { useState } from 'react'
import { usePager } from '@/app/frame/queries'
import { okAsync } from '@/domain/kernel'
import type { Farmer } from '@/domain/registry'
import { FARMERS_CHUNK_SIZE, useSdkFarmers } from './useSdkFarmers'

type PagedFarmersOptions = { nameFilter?: string; runWhen?: boolean }

/** The farmers to visit, page by page. Each time that the list is shown anew, it begins empty. */
export const usePagedFarmers = ({ nameFilter, runWhen = true }: PagedFarmersOptions) => {
  const { buildFarmersQuery, countFarmers, findVisitableFarmersChunk } = useSdkFarmers()
  const query = buildFarmersQuery(nameFilter)
  return usePager<Farmer>({
    name: 'usePagedFarmers',
    runWhen,
    list: useTurn(runWhen),
    key: [JSON.stringify(query)],
    pageSize: FARMERS_CHUNK_SIZE,
    count: () => (query ? countFarmers(query) : okAsync(0)),
    read: page => (query ? findVisitableFarmersChunk(query, page) : okAsync([])),
  })
}

/** Counts how often something was switched on or off. */
const useTurn = (isOn: boolean): number => {
  const [turn, setTurn] = useState({ isOn, count: 0 })
  if (turn.isOn === isOn) return turn.count
  const next = { isOn, count: turn.count + 1 }
  setTurn(next)
  return next.count
}
