import { createContext, type ReactNode, use } from 'react'

const IsShownContext = createContext(true)

/** Stands around parts of a screen that take turns, so that the work of a hidden one covers none of the others. */
export function ScreenPart({ isShown, children }: { isShown: boolean; children: ReactNode }) {
  return <IsShownContext value={isShown}>{children}</IsShownContext>
}

export const useIsPartShown = () => use(IsShownContext)
