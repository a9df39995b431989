import { FlatList, type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native'
import { type AppTheme, styleTokens, useAppTheme } from '@/app/core/theme'
import type { Barrel } from '@/domain/collection'
import { type Barrels, toBarrelScanList } from '../collections'
import type { WhichVolume, WhichWeight } from '../measures'
import { ScanListHeader } from './ScanListHeader'
import { ScanListItem } from './ScanListItem'
import { useScannedBarrel } from './useScannedBarrel'

type ScanListProps = {
  barrels: Barrels
  scannedBarrel?: Barrel
  withVolume?: WhichVolume
  withWeight?: WhichWeight
  withEscalation?: boolean
  editable?: boolean
  /** False inside a screen that scrolls by itself. */
  scrollable?: boolean
  onPress?: (barrel: Barrel) => void
  style?: StyleProp<ViewStyle>
}

const isFilledUp = (barrel: Barrel) => barrel.harvest?.volumeInLiters === barrel.getVolumeInLitres()
const idOf = ({ id }: Barrel) => id

/** The barrels scanned so far, the newest first. Only the newest can be acted on. */
export function ScanList({
  barrels,
  scannedBarrel,
  withVolume,
  withWeight,
  withEscalation,
  editable = false,
  scrollable = true,
  onPress,
  style,
}: ScanListProps) {
  const styles = getStyles(useAppTheme())
  const shown = useScannedBarrel(scannedBarrel)
  // Made anew at each drawing: the barrels change in place, and a row must never show yesterday's level.
  const rows = toBarrelScanList(barrels, shown)

  const renderRow = (barrel: Barrel, index: number) => {
    const isMarked = index === 0 && !shown
    return (
      <ScanListItem
        key={barrel.id}
        barrel={barrel}
        isMarked={isMarked}
        disabled={!isMarked}
        editable={editable && isMarked && isFilledUp(barrel)}
        withVolume={withVolume}
        withWeight={withWeight}
        withEscalation={withEscalation}
        onPress={() => onPress?.(barrel)}
        style={[styles.row, index === rows.length - 1 && [styles.lastRow, styles.end]]}
      />
    )
  }

  return (
    <View style={[scrollable && styles.filling, style]}>
      <ScanListHeader scannedBarrel={shown} style={rows.length === 0 && styles.end} />
      {scrollable ? (
        <FlatList
          data={rows}
          keyExtractor={idOf}
          renderItem={({ item, index }) => renderRow(item, index)}
          // Every scan draws the rows anew: no more of them than a thumb reaches at once.
          windowSize={3}
          // The arrow keys scroll what has the focus, and few of the rows can take it.
          tabIndex={rows.length === 0 ? -1 : 0}
          style={styles.filling}
        />
      ) : (
        rows.map(renderRow)
      )}
    </View>
  )
}

export const getStyles = ({ colors }: AppTheme) =>
  StyleSheet.create({
    filling: { flex: 1 },
    row: {
      borderWidth: 1,
      borderTopWidth: 0,
      borderColor: colors.outlineVariant,
    },
    lastRow: { borderBottomWidth: 2 },
    end: { borderBottomLeftRadius: styleTokens.radius.lg, borderBottomRightRadius: styleTokens.radius.lg },
  })
