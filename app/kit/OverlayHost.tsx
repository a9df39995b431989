import type { ReactNode } from 'react'
import { AlertHost } from './dialogs/AlertHost'
import { LayerHost } from './layers'
import { ToastHost } from './toasts/ToastHost'

/** Stands once around all screens. What opens over them is drawn here. */
export function OverlayHost({ children }: { children: ReactNode }) {
  return (
    <LayerHost>
      {children}
      <AlertHost />
      <ToastHost />
    </LayerHost>
  )
}
