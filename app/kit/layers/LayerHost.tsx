/*
 * Owns the store of open layers and draws the application beneath them. A layer reaches the store
 * through the context; Ground and OpenLayers subscribe to it and cover what lies below the topmost
 * modal layer.
 */
import { createContext, type ReactNode, use, useState, useSyncExternalStore } from 'react'
import { StyleSheet } from 'react-native'
import { CoverableArea } from './CoverableArea'
import { createLayerStore, type LayerKind, type LayerStore } from './layerStore'
import { SecondTapCatcher } from './SecondTapCatcher'

/**
 * Undefined outside a LayerHost, so whoever reads it has to allow for that.
 */
export const LayerContext = createContext<LayerStore | undefined>(undefined)

/**
 * The store must give the same array until something changes, or React would render without end.
 * Its functions are handed over bare and can't rely on "this".
 */
const useOpenLayers = (store: LayerStore) => useSyncExternalStore(store.subscribe, store.current, store.current)

/**
 * Stands in for subscribe where there is no host, since the hook must be called anyway.
 */
const followNothing = () => () => {}

/** Whether a layer of that kind is open. */
export const useIsLayerOpen = (kind: LayerKind): boolean => {
  const store = use(LayerContext)
  // The snapshot is a boolean, so a caller is drawn anew only when the answer changes.
  const isOpen = () => store?.current().some(layer => layer.kind === kind) === true
  return useSyncExternalStore(store?.subscribe ?? followNothing, isOpen, isOpen)
}

function Ground({ store, children }: { store: LayerStore; children: ReactNode }) {
  const isCovered = useOpenLayers(store).some(layer => layer.isModal)
  return (
    <CoverableArea isCovered={isCovered} style={styles.ground}>
      {children}
    </CoverableArea>
  )
}

function OpenLayers({ store }: { store: LayerStore }) {
  const layers = useOpenLayers(store)
  // With a sheet, a dialog and a toast that isn't modal, this is 1: only the sheet is covered.
  // Without a modal layer it is -1, and none is.
  const topModal = layers.findLastIndex(layer => layer.isModal)
  // What tells that the application is busy comes and goes by itself, and not with a tap.
  const topAnswerable = layers.findLast(layer => layer.isModal && layer.kind !== 'busy')
  // A new key mounts SecondTapCatcher afresh and restarts its time, both when an answerable layer
  // opens and when it closes.
  return (
    <>
      {layers.map((layer, index) => (
        <CoverableArea
          key={layer.id}
          isCovered={index < topModal}
          takesFocus={layer.isModal}
          style={StyleSheet.absoluteFill}
          pointerEvents="box-none"
        >
          {layer.content}
        </CoverableArea>
      ))}
      <SecondTapCatcher key={topAnswerable?.id} />
    </>
  )
}

/** Draws the application, and above it every open sheet, dialog, menu, guard and toast. */
export function LayerHost({ children }: { children: ReactNode }) {
  const [store] = useState(createLayerStore)
  return (
    <LayerContext value={store}>
      <Ground store={store}>{children}</Ground>
      <OpenLayers store={store} />
    </LayerContext>
  )
}

const styles = StyleSheet.create({ ground: { flex: 1 } })
