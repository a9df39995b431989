/*
 * Puts a barrel's row from the scan list, with its mark switched on, on a tinted panel with
 * rounded corners.
 */
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native'
import { type AppTheme, styleTokens, useAppTheme } from '@/app/core/theme'
import type { Barrel } from '@/domain/collection'
import { ScanListItem } from '../scan-list'

type MarkedBarrelItemProps = { barrel: Barrel; withContentsStatus?: boolean; style?: StyleProp<ViewStyle> }

/** The barrel that a sheet is about. */
export function MarkedBarrelItem({ barrel, withContentsStatus, style }: MarkedBarrelItemProps) {
  // The caller's style comes last and so wins over the panel's own values.
  return (
    <View style={[getStyles(useAppTheme()).panel, style]}>
      <ScanListItem barrel={barrel} isMarked withContentsStatus={withContentsStatus} />
    </View>
  )
}

/**
 * `overflow: 'hidden'` clips the row to the rounded corners; without it a square row could stick
 * out over them.
 */
const getStyles = ({ colors }: AppTheme) =>
  StyleSheet.create({
    panel: { borderRadius: styleTokens.radius.sm, overflow: 'hidden', backgroundColor: colors.inversePrimary },
  })
