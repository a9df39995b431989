import type { AccessibilityActionEvent } from 'react-native'

const actions = [{ name: 'increment' }, { name: 'decrement' }]

/** Lets a value be changed without a drag: by the gestures of a screen reader. */
export const stepwise = (step: (by: number) => void) => ({
  accessible: true,
  accessibilityActions: actions,
  onAccessibilityAction: ({ nativeEvent }: AccessibilityActionEvent) =>
    step(nativeEvent.actionName === 'increment' ? 1 : -1),
})
