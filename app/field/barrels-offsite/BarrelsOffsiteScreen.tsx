/*
 * Frames the pane of barrels that are away with a themed background and a header whose back button
 * leaves the screen. It holds no data or load state of its own.
 */
import { useNavigation } from '@react-navigation/native'
import { StyleSheet, View } from 'react-native'
import { useSafeAreaInsets } from 'react-native-safe-area-context'
import { BarrelsOffsiteContent } from '@/app/components/barrels-offsite'
import { t } from '@/app/core/texts'
import { styleTokens, useAppTheme } from '@/app/core/theme'
import { NavHeader } from '@/app/kit/headers/NavHeader'

/** Where the barrels of the facility are while they are away. The pane brings its own guard. */
export function BarrelsOffsiteScreen() {
  const { colors } = useAppTheme()
  const { top } = useSafeAreaInsets()
  const { goBack } = useNavigation()
  // The larger value wins: a device without a top inset still gets the medium spacing, and a notch
  // higher than that is cleared in full.
  const paddingTop = Math.max(top, styleTokens.spacing.md)
  return (
    <View role="main" style={[styles.screen, { paddingTop, backgroundColor: colors.background }]}>
      <NavHeader title={t('general.barrelsOffSite.headerTitle')} onBack={goBack} />
      <BarrelsOffsiteContent />
    </View>
  )
}

const styles = StyleSheet.create({ screen: { flex: 1 } })
