import { useRef, useState } from 'react'
import type { ScrollView } from 'react-native'

/** Brings the part of a long form into sight that somebody has just opened. */
export const useFormScroll = () => {
  const ref = useRef<ScrollView>(null)
  // What has just been opened is there one drawing later.
  const [moves] = useState(() => ({
    toEnd: () => void requestAnimationFrame(() => ref.current?.scrollToEnd()),
    toTop: () => void requestAnimationFrame(() => ref.current?.scrollTo({ y: 0 })),
  }))
  return { ref, ...moves }
}
