import { createContext, type ReactNode, useContext, useState } from 'react'
import type { EntityManager } from '@/domain/kernel'
import { type SdkSetup, TaproSdk } from './TaproSdk'

export const SdkContext = createContext(TaproSdk)

interface SdkProviderProps {
  setup: SdkSetup
  children: ReactNode
}

/** Starts the client with the application, and lets every component reach it. */
export function SdkProvider({ setup, children }: SdkProviderProps) {
  // Before the first child is drawn, and only once when it is mounted again.
  useState(() => {
    if (!TaproSdk.isInitialized) TaproSdk.init(setup)
  })
  return <SdkContext value={TaproSdk}>{children}</SdkContext>
}

export const useSdk = () => useContext(SdkContext)

export const useEm = (): EntityManager => useSdk().client.em
