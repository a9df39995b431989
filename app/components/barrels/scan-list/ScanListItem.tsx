/*
 * Draws a single barrel as a row: badge and number on the left, the requested measures on the
 * right. The flags of the props take two paths: the look flags go through getListItemStyles into
 * colours and type size, the others decide which measures appear and whether the row answers to a
 * press. Volumes and weights are read from the barrel at each drawing and nothing is cached here.
 */
import { Platform, type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native'
import { Text } from 'react-native-paper'
import { t } from '@/app/core/texts'
import { type AppTheme, Glyph, styleTokens, TOUCH_TARGET, useAppTheme } from '@/app/core/theme'
import { TouchArea } from '@/app/kit/buttons/TouchArea'
import type { Barrel } from '@/domain/collection'
import { BarrelBadge } from '../BarrelBadge'
import { formatWeightKg, getVolume, type WhichVolume, type WhichWeight } from '../measures'
import { NfcTagStatusBadge } from '../NfcTagStatusBadge'

type ScanListItemProps = {
  barrel: Barrel
  /** The row stands out among the others. */
  isMarked?: boolean
  /** The barrel was just read. */
  isScanned?: boolean
  isCollected?: boolean
  disabled?: boolean
  /**
   * Puts a pencil in the place of the weight, and lets the row be pressed once it is not disabled.
   */
  editable?: boolean
  /**
   * Allows a press without showing the pencil.
   */
  pressable?: boolean
  withVolume?: WhichVolume
  /**
   * Has no effect while the row is editable or isScanned.
   */
  withWeight?: WhichWeight
  withContentsStatus?: boolean
  withRfidTagStatus?: boolean
  /**
   * Adds the alert glyph, but only for a barrel whose harvest has an escalationStatus.
   */
  withEscalation?: boolean
  onPress?: () => void
  style?: StyleProp<ViewStyle>
}

/** One barrel, as every list and sheet shows it. */
export function ScanListItem({
  barrel,
  isMarked = false,
  isScanned = false,
  isCollected = false,
  disabled = true,
  editable = false,
  pressable = false,
  withVolume,
  withWeight,
  withContentsStatus = false,
  withRfidTagStatus = false,
  withEscalation = false,
  onPress,
  style,
}: ScanListItemProps) {
  const theme = useAppTheme()
  // The defaults above have turned the look flags into plain booleans, as Look requires.
  const styles = getListItemStyles(theme, { isMarked, isScanned, isCollected })
  const content = (
    <>
      <BarrelBadge type={barrel.barrelType} color={styles.text.color} />
      <Text style={[styles.text, styles.label]}>{barrel.labelNumber}</Text>
      {withEscalation && barrel.harvest?.escalationStatus && (
        <Glyph name="alert-circle-outline" size={20} color={theme.colors.error} />
      )}
      <View style={styles.measures}>
        {withVolume && <Text style={[styles.text, styles.measure]}>{getVolume(barrel, withVolume)} L</Text>}
        {withContentsStatus && (
          <Text style={[styles.text, styles.measure]}>{t(`common.barrelContentsStatus.${barrel.contentsStatus}`)}</Text>
        )}
        {withRfidTagStatus && <NfcTagStatusBadge status={barrel.rfidTagStatus} />}
        {editable && <Glyph name="pencil-outline" size={24} color={styles.text.color} />}
        {!editable && withWeight && !isScanned && (
          <Text style={[styles.text, styles.measure]}>{formatWeightKg(barrel, withWeight)}</Text>
        )}
      </View>
    </>
  )
  // A press needs two things: disabled set to false, as it is true by default, and either editable
  // or pressable. With editable alone the pencil is drawn, but the row stays a plain View and
  // onPress is never called.
  if (disabled || !(editable || pressable)) return <View style={[styles.row, style]}>{content}</View>
  return (
    <TouchArea onPress={onPress} style={[styles.row, style]}>
      {content}
    </TouchArea>
  )
}

type Look = Required<Pick<ScanListItemProps, 'isMarked' | 'isScanned' | 'isCollected'>>

/**
 * Platform.select takes the web entry in a browser and the default one on every other platform.
 */
const fixedWidthFont = Platform.select({ web: 'ui-monospace, monospace', default: 'monospace' })

/**
 * The order matters: a row that is both scanned and marked gets the success fill, which matches
 * the onSuccess text. A plain row has no fill, so the ground behind it shows through.
 */
const getFill = ({ colors }: AppTheme, { isScanned, isMarked }: Look) => {
  if (isScanned) return colors.success
  return isMarked ? colors.inversePrimary : undefined
}

const PLAIN: Look = { isMarked: false, isScanned: false, isCollected: false }

/**
 * Without a look the result is that of a plain row: number at 20 on a line of 28, against 32 on 40
 * when scanned. Collected fades the number alone to 0.3; the measures keep their full strength.
 */
export const getListItemStyles = (theme: AppTheme, look = PLAIN) => {
  const { colors } = theme
  return StyleSheet.create({
    row: {
      flexDirection: 'row',
      alignItems: 'center',
      gap: styleTokens.spacing.normal,
      minHeight: TOUCH_TARGET,
      paddingVertical: styleTokens.spacing.sm,
      paddingHorizontal: styleTokens.spacing.md,
      backgroundColor: getFill(theme, look),
    },
    text: { color: look.isScanned ? colors.onSuccess : colors.onSurface },
    label: {
      fontFamily: fixedWidthFont,
      fontSize: look.isScanned ? 32 : 20,
      lineHeight: look.isScanned ? 40 : 28,
      fontWeight: '700',
      opacity: look.isCollected ? 0.3 : 1,
    },
    measures: {
      flex: 1,
      flexDirection: 'row',
      flexWrap: 'wrap',
      justifyContent: 'flex-end',
      alignItems: 'center',
      columnGap: styleTokens.spacing.normal,
    },
    measure: { fontSize: 16, lineHeight: 24 },
  })
}
