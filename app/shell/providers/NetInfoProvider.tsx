import { type ReactNode, useEffect } from 'react'
import { useDispatch } from 'react-redux'
import { setIsNetworkConnected } from '@/app/core/store'
import { watchNetwork } from '@/app/platform/network'

/** Lets every screen know whether there is a network. */
export function NetInfoProvider({ children }: { children: ReactNode }) {
  const dispatch = useDispatch()
  useEffect(() => watchNetwork(isConnected => dispatch(setIsNetworkConnected(isConnected))), [dispatch])
  return children
}
