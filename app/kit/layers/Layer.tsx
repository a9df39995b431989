import { type ReactNode, use, useId, useLayoutEffect } from 'react'
import { ThemeProvider as PaperThemeProvider } from 'react-native-paper'
import { useAppTheme } from '@/app/core/theme'
import { LayerContext } from './LayerHost'
import type { LayerKind } from './layerStore'

type LayerProps = {
  kind: LayerKind
  /** Nothing beneath can be used while the layer is open. */
  isModal?: boolean
  children: ReactNode
}

/** Draws its children above the screen, at the height of their kind. Give it nothing to show and it must not be drawn. */
export function Layer({ kind, isModal = true, children }: LayerProps) {
  const store = use(LayerContext)
  const theme = useAppTheme()
  const id = useId()

  useLayoutEffect(() => {
    const content = <PaperThemeProvider theme={theme}>{children}</PaperThemeProvider>
    store?.put({ id, kind, isModal, content })
  }, [store, id, kind, isModal, theme, children])

  useLayoutEffect(() => () => store?.remove(id), [store, id])

  return null
}
