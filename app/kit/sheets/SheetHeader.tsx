/*
 * Lays out the top row of a sheet: a way back on the left, the heading in the middle, and the
 * caller's own node or a close cross on the right. The heading takes its id from the context that
 * the panel fills, and that is how the dialog gets its accessible name.
 */
import { type ReactNode, use } from 'react'
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native'
import { Text } from 'react-native-paper'
import { t } from '@/app/core/texts'
import { styleTokens, TOUCH_TARGET } from '@/app/core/theme'
import { IconButton } from '../buttons/IconButton'
import { SheetTitleId } from './SheetTitleId'

type SheetHeaderProps = {
  title: string
  onBack?: () => void
  onClose?: () => void
  /** Stands in the place of the close cross. */
  right?: ReactNode
  style?: StyleProp<ViewStyle>
}

/**
 * `right` gives way to the cross only when it is null or undefined: `right={false}` leaves the
 * slot empty even if `onClose` is given.
 */
export function SheetHeader({ title, onBack, onClose, right, style }: SheetHeaderProps) {
  return (
    <View style={[styles.row, style]}>
      <View style={styles.slot}>{onBack && <IconButton glyph="chevron-left" label="Back" onPress={onBack} />}</View>
      <Text variant="titleLarge" role="heading" nativeID={use(SheetTitleId)} style={styles.title}>
        {title}
      </Text>
      <View style={styles.slot}>
        {right ?? (onClose && <IconButton glyph="close" label={t('common.close')} onPress={onClose} />)}
      </View>
    </View>
  )
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', minHeight: TOUCH_TARGET },
  // An empty slot keeps its width, so the title stays in the middle.
  slot: { width: TOUCH_TARGET, alignItems: 'center' },
  title: { flex: 1, paddingVertical: styleTokens.spacing.sm, fontWeight: '700', textAlign: 'center' },
})
