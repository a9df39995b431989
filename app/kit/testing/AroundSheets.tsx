import type { ReactNode } from 'react'
import { OverlayHost } from '../OverlayHost'
import { Surroundings } from './Surroundings'

/** What sheets find around them in the application. */
export const AroundSheets = ({ children }: { children: ReactNode }) => (
  <Surroundings>
    <OverlayHost>{children}</OverlayHost>
  </Surroundings>
)
