import { NavigationContext } from '@react-navigation/native'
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
  const navigation = use(NavigationContext)
  const id = useId()

  useLayoutEffect(() => {
    // It is drawn far from its screen, and what it is made of may ask for the screen's theme, focus and way back.
    const content = (
      <NavigationContext value={navigation}>
        <PaperThemeProvider theme={theme}>{children}</PaperThemeProvider>
      </NavigationContext>
    )
    store?.put({ id, kind, isModal, content })
  }, [store, id, kind, isModal, theme, navigation, children])

  useLayoutEffect(() => () => store?.remove(id), [store, id])

  return null
}
