import { createContext, type ReactNode, use, useCallback, useEffect, useState } from 'react'
import { StyleSheet, Text, View } from 'react-native'
import { useSafeAreaInsets } from 'react-native-safe-area-context'
import { env } from '../config'
import { colors, styleTokens } from '../theme'
import { BUILD_LABEL, HAS_BUILD_LABEL } from './buildLabel'

const HideBuildLabel = createContext<(isHidden: boolean) => void>(() => {})

/** Names the build at the top of every screen, so that nobody takes a trial for the real thing. */
export function BuildLabelProvider({ children }: { children: ReactNode }) {
  // A count, since the screen that comes takes hold before the one that goes lets go.
  const [holders, setHolders] = useState(0)
  const hide = useCallback((isHidden: boolean) => setHolders(count => count + (isHidden ? 1 : -1)), [])
  return (
    <HideBuildLabel value={hide}>
      {children}
      {HAS_BUILD_LABEL && holders === 0 && <BuildLabel />}
    </HideBuildLabel>
  )
}

/** Hides the label while the flag is set: the screen then shows it in a place of its own. */
export function useLogoBuildLabel(isShownByLogo: boolean) {
  const hide = use(HideBuildLabel)
  useEffect(() => {
    if (!isShownByLogo) return
    hide(true)
    return () => hide(false)
  }, [isShownByLogo, hide])
}

function BuildLabel() {
  const { top } = useSafeAreaInsets()
  return (
    <View style={[styles.line, { top }]}>
      {/* Larger, it would hide the title of the screen. */}
      <Text allowFontScaling={false} style={styles.label}>
        {BUILD_LABEL}
      </Text>
    </View>
  )
}

const ALPHA_75_PERCENT = 'BF'

const styles = StyleSheet.create({
  line: { position: 'absolute', left: 0, right: 0, zIndex: 100, alignItems: 'center', pointerEvents: 'none' },
  label: {
    paddingHorizontal: styleTokens.spacing.sm,
    borderBottomLeftRadius: styleTokens.radius.xs,
    borderBottomRightRadius: styleTokens.radius.xs,
    overflow: 'hidden',
    fontSize: 12,
    lineHeight: 14,
    fontWeight: '700',
    color: 'white',
    backgroundColor: (env.ENV === 'stg' ? colors.facilityPrimary[70] : colors.red[40]) + ALPHA_75_PERCENT,
  },
})
