/*
 * Draws one row of an equipment list: a pressable part with number, detail and status badge, and
 * beside it an optional control. The row holds no state; selection, dimming and flash come in as
 * props and are turned into colours on each render. A flash is a layer of its own, stretched over
 * the row beneath the content.
 */
import type { ReactNode } from 'react'
import { type Role, StyleSheet, View } from 'react-native'
import { Text } from 'react-native-paper'
import { type AppTheme, colorsOpacity, styleTokens, useAppTheme } from '@/app/core/theme'
import { TouchArea } from '@/app/kit/buttons/TouchArea'
import { ListDotIcon } from '@/app/kit/icons'
import { MovingView } from '@/app/kit/motion/MovingView'
import { useGlowing } from '@/app/kit/motion/motions'
import type { RowFlash } from './EquipmentList'

/**
 * The caller words the status and decides on `isFree` separately. The row doesn't compare the two,
 * so they have to be derived from the same state.
 */
type EquipmentRowProps = {
  labelNumber: string
  detail?: string
  statusLabel: string
  /** A batch could go there. */
  isFree: boolean
  isSelected?: boolean
  /**
   * Greys the text and the frame only. The row can still be pressed as long as it has `onPress`.
   */
  isDimmed?: boolean
  flash?: RowFlash
  /**
   * With a role other than button, such as radio, the row also reports `isSelected` as its checked
   * state. Without a role, or as a button, it reports none.
   */
  role?: Role
  /** Without it the row can't be pressed. */
  onPress?: () => void
  /** More about it, under its number. */
  children?: ReactNode
  /** Has touches of its own. */
  control?: ReactNode
}

/** A tumbler or a drying table in a list. It flashes when its tag was read. */
export function EquipmentRow(props: EquipmentRowProps) {
  const { labelNumber, detail, isSelected = false, isDimmed = false, flash, role, onPress, children, control } = props
  const styles = getStyles(useAppTheme(), isSelected, isDimmed)
  // The flash is keyed by its nonce, so reading the same tag again mounts a new one and the glow
  // starts over. It comes first in order to be painted behind the text. `control` stands outside
  // the touch area, so that a touch on it doesn't press the row as well.
  return (
    <View style={styles.row}>
      {flash && <Flash key={flash.nonce} isAccepted={flash.isAccepted} />}
      <TouchArea
        role={role}
        aria-checked={role && role !== 'button' ? isSelected : undefined}
        disabled={!onPress}
        onPress={onPress}
        style={styles.touchArea}
      >
        <View style={styles.header}>
          <Text variant="titleLarge" style={[styles.text, styles.labelNumber]}>
            {labelNumber}
          </Text>
          {detail && (
            <Text variant="bodyLarge" style={styles.text}>
              {detail}
            </Text>
          )}
          <StatusBadge label={props.statusLabel} isFree={props.isFree} />
        </View>
        {children}
      </TouchArea>
      {control}
    </View>
  )
}

/**
 * Takes its size from the row, whose hidden overflow also cuts it to the rounded corners.
 */
function Flash({ isAccepted }: { isAccepted: boolean }) {
  const { colors } = useAppTheme()
  const backgroundColor = isAccepted ? colors.successContainer : colors.errorContainer
  return <MovingView style={[StyleSheet.absoluteFill, { backgroundColor }, useGlowing(700)]} />
}

/**
 * The automatic left margin pushes the badge to the end of the header. It may shrink, and its
 * label stays on one line, so a long status is cut short instead of making the row higher.
 */
function StatusBadge({ label, isFree }: { label: string; isFree: boolean }) {
  const theme = useAppTheme()
  const styles = getBadgeStyles(theme, isFree)
  return (
    <View style={styles.badge}>
      <ListDotIcon color={styles.label.color} />
      <Text variant="labelLarge" numberOfLines={1} style={styles.label}>
        {label}
      </Text>
    </View>
  )
}

const getBadgeStyles = ({ colors }: AppTheme, isFree: boolean) =>
  StyleSheet.create({
    badge: {
      flexShrink: 1,
      flexDirection: 'row',
      alignItems: 'center',
      gap: styleTokens.spacing.xs,
      marginLeft: 'auto',
      paddingVertical: styleTokens.spacing.xs,
      paddingHorizontal: styleTokens.spacing.sm,
      borderRadius: styleTokens.radius.sm,
      backgroundColor: isFree ? colors.successContainer : colors.errorContainer,
    },
    label: { flexShrink: 1, color: isFree ? colors.onSuccessContainer : colors.onErrorContainer },
  })

const getStyles = ({ colors }: AppTheme, isSelected: boolean, isDimmed: boolean) => {
  // Both states have a border of the same width. A selected row gives it the colour of its
  // background, so the frame vanishes without the content moving. Dimming takes precedence over
  // this and gives the frame its own faded colour.
  const background = isSelected ? colors.primaryFixedDim : colors.surface
  const frame = isSelected ? background : colors.outlineVariant
  return StyleSheet.create({
    row: {
      overflow: 'hidden',
      borderWidth: 1,
      borderRadius: styleTokens.radius.lg,
      borderColor: isDimmed ? colors.onSurfaceVariant + colorsOpacity[16] : frame,
      backgroundColor: background,
    },
    touchArea: { gap: styleTokens.spacing.sm, padding: styleTokens.spacing.md },
    header: { flexDirection: 'row', alignItems: 'center', gap: styleTokens.spacing.normal, minHeight: 32 },
    text: { color: isDimmed ? colors.onSurface + colorsOpacity[30] : colors.onSurface },
    labelNumber: { fontWeight: '700' },
  })
}
