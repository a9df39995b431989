import { type ComponentType, useEffect, useReducer } from 'react'
import { StyleSheet, View } from 'react-native'
import { useAppTheme } from '@/app/core/theme'
import { Spinner } from '@/app/kit/motion/Spinner'

const AGAIN_MS = 1000

/** A part of the application whose code is fetched when it is first shown. */
export type LaterPart<Props = object> = { Component?: ComponentType<Props>; load: () => Promise<ComponentType<Props>> }

/**
 * Draws a part as soon as its code is there. React's own way would hold back what has arrived for a third of a second,
 * and give up when the line breaks.
 */
export function Later({ part }: { part: LaterPart }) {
  const [, redraw] = useReducer((count: number) => count + 1, 0)
  useEffect(() => {
    if (!part.Component) void fetchUntilThere(part).then(redraw)
  }, [part])
  return part.Component ? <part.Component /> : <Waiting />
}

const pause = () => new Promise<void>(resolve => setTimeout(resolve, AGAIN_MS))

async function fetchUntilThere(part: LaterPart): Promise<void> {
  while (!part.Component) {
    const Component = await part.load().catch(pause)
    if (Component) part.Component = Component
  }
}

/** Fills the window while there is nothing else to show. */
export function Waiting() {
  const { colors } = useAppTheme()
  return (
    <View style={[styles.waiting, { backgroundColor: colors.background }]}>
      <Spinner />
    </View>
  )
}

const styles = StyleSheet.create({ waiting: { flex: 1, justifyContent: 'center', alignItems: 'center' } })
