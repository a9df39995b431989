import { createContext, type ReactNode, use, useState } from 'react'
import { observable } from '@/app/platform/observable'
import { RunningWork } from '@/domain/kernel'

/** What the guards of a screen tell its loaders. */
const createScope = () => ({
  /** Grows when a synchronisation of the screen has ended: then the store may hold news. */
  version: observable(0),
  /** The synchronisations that the loaders wait for. */
  synchronisations: new RunningWork(),
})

const ScreenScopeContext = createContext(createScope())

/** Stands around every screen, so that its loaders and its guard know of each other. */
export function ScreenScope({ children }: { children: ReactNode }) {
  const [scope] = useState(createScope)
  return <ScreenScopeContext value={scope}>{children}</ScreenScopeContext>
}

export const useScreenScope = () => use(ScreenScopeContext)
