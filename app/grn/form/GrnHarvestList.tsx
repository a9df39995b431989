/*
 * Lists barrels under the farm they were collected from, one group for each harvest, and reports a
 * pressed barrel to its owner. It keeps no state, so a changed barrel shows up when new groups are
 * passed in.
 */
import { ScrollView, StyleSheet, View } from 'react-native'
import { ScanListItem, WhichVolume, WhichWeight } from '@/app/components/barrels'
import { GRN_DIVIDER_HEIGHT, GRN_ROW_HEIGHT, GrnPlotGroup } from '@/app/components/notes'
import { styleTokens, useAppTheme } from '@/app/core/theme'
import type { Barrel } from '@/domain/collection'

/**
 * `harvestId` is the React key of a group and must be unique in the list; two harvests from one
 * farm stay two groups. `farmName` is empty while the farm isn't known.
 */
export type GrnHarvestGroup = { harvestId: string; farmName: string; barrels: readonly Barrel[] }

type GrnHarvestListProps = { groups: readonly GrnHarvestGroup[]; onBarrelPress: (barrel: Barrel) => void }

/** The barrels that a note will cover, harvest by harvest. */
export function GrnHarvestList({ groups, onBarrelPress }: GrnHarvestListProps) {
  // Rows show harvest volume and dry weight, the same measures that the footer adds up; changing
  // one side alone would make them disagree. Dividers go before each row but the first, so three
  // barrels get two. Taps that a row handles work while the keyboard is open for the price.
  const { colors } = useAppTheme()
  return (
    <ScrollView
      showsVerticalScrollIndicator={false}
      keyboardShouldPersistTaps="handled"
      style={styles.list}
      contentContainerStyle={styles.groups}
    >
      {groups.map(({ harvestId, farmName, barrels }) => (
        <GrnPlotGroup key={harvestId} farmName={farmName}>
          {barrels.map((barrel, index) => (
            <View key={barrel.id}>
              {index > 0 && <View style={{ height: GRN_DIVIDER_HEIGHT, backgroundColor: colors.primaryContainer }} />}
              <ScanListItem
                barrel={barrel}
                pressable
                disabled={false}
                withVolume={WhichVolume.Harvest}
                withWeight={WhichWeight.Dry}
                onPress={() => onBarrelPress(barrel)}
                style={styles.row}
              />
            </View>
          ))}
        </GrnPlotGroup>
      ))}
    </ScrollView>
  )
}

const styles = StyleSheet.create({
  list: { flex: 1 },
  groups: { gap: styleTokens.spacing.md, paddingBottom: styleTokens.spacing.md },
  row: { minHeight: GRN_ROW_HEIGHT },
})
