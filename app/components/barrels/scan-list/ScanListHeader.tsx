import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native'
import { Text } from 'react-native-paper'
import { t } from '@/app/core/texts'
import { type AppTheme, styleTokens, useAppTheme } from '@/app/core/theme'
import { MovingView } from '@/app/kit/motion/MovingView'
import { useFlashing } from '@/app/kit/motion/motions'
import { canReadTags } from '@/app/platform/nfc'
import type { Barrel } from '@/domain/collection'
import { ScanIndicator } from './ScanIndicator'
import { ScanListItem } from './ScanListItem'

type ScanListHeaderProps = {
  title?: string
  hint?: string
  scannedBarrel?: Barrel
  isScanned?: boolean
  /** The panel of barrels continues in their list, any other stands by itself. */
  type?: 'barrel' | 'other'
  style?: StyleProp<ViewStyle>
}

/** Tells whether the handset waits for a tag or has just read one. */
export function ScanListHeader({
  title = '',
  hint = '',
  scannedBarrel,
  isScanned = scannedBarrel !== undefined,
  type = 'barrel',
  style,
}: ScanListHeaderProps) {
  const copy = useScanListHeaderCopy(isScanned)
  const pendingHint = canReadTags ? hint || copy.defaultHintLabel : copy.noReaderHintLabel
  const styles = getStyles(useAppTheme(), isScanned, type)
  const barrel = type === 'barrel' && isScanned ? scannedBarrel : undefined
  return (
    <View role="status" style={[styles.panel, style]}>
      {barrel && <Flash key={barrel.id} color={styles.flash.backgroundColor} />}
      <View style={styles.titleRow}>
        <ScanIndicator isScanned={isScanned} />
        <Text variant="headlineSmall" style={[styles.text, styles.title]}>
          {title || copy.defaultTitleLabel}
        </Text>
      </View>
      <View style={styles.lower}>
        {barrel ? (
          <ScanListItem barrel={barrel} isScanned style={styles.barrel} />
        ) : (
          <Text variant="bodyLarge" style={[styles.text, styles.hint]}>
            {isScanned ? hint : pendingHint}
          </Text>
        )}
      </View>
    </View>
  )
}

/** The panel stays green from one barrel to the next, so each one announces itself anew. */
function Flash({ color }: { color: string }) {
  return <MovingView style={[StyleSheet.absoluteFill, { backgroundColor: color }, useFlashing()]} />
}

const useScanListHeaderCopy = (isScanned: boolean) => ({
  defaultTitleLabel: t(isScanned ? 'general.scanList.titleScanned' : 'general.scanList.titlePending'),
  defaultHintLabel: t('general.scanList.hint'),
  noReaderHintLabel: t('general.scanList.noReaderHint'),
})

const getStyles = ({ colors }: AppTheme, isScanned: boolean, type: ScanListHeaderProps['type']) => {
  const fill = isScanned ? colors.success : colors.surfaceContainer
  const bottomRadius = type === 'other' ? styleTokens.radius.lg : 0
  return StyleSheet.create({
    panel: {
      padding: styleTokens.spacing.normal,
      overflow: 'hidden',
      borderTopLeftRadius: styleTokens.radius.lg,
      borderTopRightRadius: styleTokens.radius.lg,
      borderBottomLeftRadius: bottomRadius,
      borderBottomRightRadius: bottomRadius,
      backgroundColor: fill,
    },
    titleRow: { flexDirection: 'row', alignItems: 'center', gap: styleTokens.spacing.normal },
    text: { color: isScanned ? colors.onSuccess : colors.onSurface },
    title: { flex: 1, fontWeight: '700' },
    // The panel is always equally high: the list must not move under a finger.
    lower: { minHeight: 64, justifyContent: 'center' },
    hint: { textAlign: 'center' },
    // Its own ground keeps the number readable while the panel flashes.
    barrel: { paddingHorizontal: styleTokens.spacing.sm, borderRadius: styleTokens.radius.sm },
    flash: { backgroundColor: colors.successContainer },
  })
}
