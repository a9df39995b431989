import { useEffect, useState } from 'react'
import { StyleSheet, View } from 'react-native'

/** What Android takes for a double tap: with gloves on it is slow. Whoever has read what came up taps later. */
const SECOND_TAP_MS = 300

/**
 * Lies over everything for a moment, and takes the second half of a double tap. It would press what came up under the
 * finger with the first: "Confirm" on the screen below, or an answer in the next sheet.
 */
export function SecondTapCatcher() {
  const [isUp, setIsUp] = useState(true)
  useEffect(() => {
    const timer = setTimeout(() => setIsUp(false), SECOND_TAP_MS)
    return () => clearTimeout(timer)
  }, [])
  // An empty view would not become one of the system's, and touches would miss it.
  return isUp && <View collapsable={false} style={StyleSheet.absoluteFill} />
}
