import { StyleSheet, View } from 'react-native'
import { useSafeAreaInsets } from 'react-native-safe-area-context'
import {
  BarrelRejectedDialog,
  DoubleScanDialog,
  LeaveFacilityOnPickupDialog,
  ScanList,
  TotalActionList,
  WhichVolume,
} from '@/app/components/barrels'
import { styleTokens, useAppTheme } from '@/app/core/theme'
import { ScanScreenHeader } from '@/app/scanning'
import { BarrelsReadyToPickupAtFacility } from './BarrelsReadyToPickupAtFacility'
import { useFacilityPickup } from './useFacilityPickup'
import { useFacilityPickupScreenCopy } from './useFacilityPickupScreenCopy'

/** Where a driver loads empty barrels into the car before a trip. */
export function FacilityPickupScreen() {
  const copy = useFacilityPickupScreenCopy()
  const { colors } = useAppTheme()
  const { top } = useSafeAreaInsets()
  const { ScreenGuardUI, barrels, ...pickup } = useFacilityPickup()
  const isListEmpty = !barrels || barrels.length === 0

  return (
    // On a bad line the last visit's locks are still being given back, and only then a new list begins.
    <ScreenGuardUI isLoading={pickup.isLoading || !barrels}>
      <View
        style={[
          styles.screen,
          { paddingTop: Math.max(top, styleTokens.spacing.md), backgroundColor: colors.background },
        ]}
      >
        <ScanScreenHeader title={copy.titleLabel} subtitle={pickup.facilityLabel} isListEmpty={isListEmpty} />
        {barrels && (
          <>
            <View style={styles.content}>
              <BarrelsReadyToPickupAtFacility count={pickup.readyCount} />
              <ScanList
                barrels={barrels}
                scannedBarrel={pickup.scannedBarrel}
                withVolume={WhichVolume.Barrel}
                style={styles.list}
              />
            </View>
            <TotalActionList
              barrels={barrels}
              withDetails
              withVolume={WhichVolume.Barrel}
              confirmCtaLabel={copy.confirmCtaLabel}
              isCTADisabled={isListEmpty}
              onConfirm={pickup.confirm}
            />
            <DoubleScanDialog controller={pickup.doubleScan} />
            <BarrelRejectedDialog controller={pickup.rejected} />
            <LeaveFacilityOnPickupDialog controller={pickup.leaving} />
          </>
        )}
      </View>
    </ScreenGuardUI>
  )
}

const styles = StyleSheet.create({
  screen: { flex: 1 },
  content: { flex: 1, gap: styleTokens.spacing.normal, paddingHorizontal: styleTokens.spacing.md },
  list: { flex: 1 },
})
