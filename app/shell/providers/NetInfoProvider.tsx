import { type ReactNode, useEffect } from 'react'
import { useDispatch } from 'react-redux'
import { watchNetwork } from '@/app/platform/network'
import { setIsNetworkConnected } from '../core/store'

/** Lets every screen know whether there is a network. */
export function NetInfoProvider({ children }: { children: ReactNode }) {
  const dispatch = useDispatch()
  useEffect(() => watchNetwork(isConnected => dispatch(setIsNetworkConnected(isConnected))), [dispatch])
  return children
}
