import type { ReactNode } from 'react'
import { observable } from '@/app/platform/observable'

/**
 * What lies over what, lowest first. A kind keeps its place whichever was opened last:
 * an alert is never hidden under a sheet that came up a moment later.
 */
const KINDS = ['sheet', 'dialog', 'menu', 'busy', 'guard', 'alert', 'toast'] as const
export type LayerKind = (typeof KINDS)[number]

/** The level of a kind for the back button; a screen's own is 0. */
export const levelOf = (kind: LayerKind): number => KINDS.indexOf(kind) + 1

type OpenLayer = { id: string; kind: LayerKind; isModal: boolean; content: ReactNode }

export const createLayerStore = () => {
  const layers = observable<readonly OpenLayer[]>([])

  return {
    put(layer: OpenLayer) {
      const open = layers.get()
      const isOpen = open.some(({ id }) => id === layer.id)
      const next = isOpen ? open.map(other => (other.id === layer.id ? layer : other)) : [...open, layer]
      layers.set(next.sort((a, b) => levelOf(a.kind) - levelOf(b.kind)))
    },
    remove: (id: string) => layers.set(layers.get().filter(layer => layer.id !== id)),
    current: layers.get,
    subscribe: layers.subscribe,
  }
}

export type LayerStore = ReturnType<typeof createLayerStore>
