/*
 * Lists the caller's children first and then, if details are wanted, one row for each barrel size
 * that occurs. `groupByVolume` splits the barrels, and each row gets its own group along with the
 * remaining props unchanged.
 */
import type { ReactNode } from 'react'
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native'
import { styleTokens } from '@/app/core/theme'
import { type Barrels, BarrelsGroupByVolume, groupByVolume } from '../collections'
import type { WhichVolume, WhichWeight } from '../measures'
import { TotalListItem } from './TotalListItem'

type TotalListProps = {
  barrels: Barrels
  children?: ReactNode
  /** Shows a row for each size. */
  withDetails?: boolean
  withVolume?: WhichVolume
  withWeight?: WhichWeight
  barrelsColor?: string
  style?: StyleProp<ViewStyle>
}

export function TotalList({ barrels, children, withDetails = false, style, ...look }: TotalListProps) {
  const groups = groupByVolume(barrels)
  // Sizes without barrels are dropped, and without details all of them are. The rows follow the
  // key order of `BarrelsGroupByVolume`, not the order of the barrels.
  const shownGroups = Object.values(BarrelsGroupByVolume).filter(group => withDetails && groups[group].length > 0)
  return (
    <View style={[styles.list, style]}>
      {children}
      {shownGroups.map(group => (
        <TotalListItem key={group} group={group} barrels={groups[group]} {...look} />
      ))}
    </View>
  )
}

const styles = StyleSheet.create({ list: { gap: styleTokens.spacing.sm } })
