import type { StyleProp, ViewStyle } from 'react-native'
import { observable } from '@/app/platform/observable'

const TOAST_MS = 3000

/** "danger" and "error" look alike; what is neither is plain information. */
type ToastKind = 'default' | 'danger' | 'error'

export type Toast = { id: number; text: string; kind: ToastKind; style?: StyleProp<ViewStyle> }

const createToastStore = () => {
  const shown = observable<readonly Toast[]>([])
  let lastId = 0

  return {
    /** Shows a text for three seconds. Shown again meanwhile, it starts anew and doesn't pile up. */
    show(text: string, kind: ToastKind = 'default', style?: StyleProp<ViewStyle>) {
      const id = ++lastId
      shown.set([...shown.get().filter(toast => toast.text !== text), { id, text, kind, style }])
      setTimeout(() => shown.set(shown.get().filter(toast => toast.id !== id)), TOAST_MS)
    },
    current: shown.get,
    subscribe: shown.subscribe,
  }
}

/** The one place of the application's short messages. What runs outside the screens shows them here too. */
export const toasts = createToastStore()
