import type { ReactNode } from 'react'
import { Provider } from 'react-redux'
import { store } from '@/app/core/store'
import { OverlayHost } from '../OverlayHost'
import { Surroundings } from './Surroundings'

/** What sheets find around them in the application. */
export const AroundSheets = ({ children }: { children: ReactNode }) => (
  <Provider store={store}>
    <Surroundings>
      <OverlayHost>{children}</OverlayHost>
    </Surroundings>
  </Provider>
)
