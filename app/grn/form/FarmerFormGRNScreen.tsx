/*
 * Lays out the form and leaves its state and decisions to `useFormGRN`. The harvests drive the
 * screen: they fill the list, and their barrels are summed in the footer. A confirmed price goes
 * from the footer to `form`, which opens the sheets that lead to a note, while a pressed barrel
 * opens the sheets about that barrel.
 */
import { StyleSheet, View } from 'react-native'
import { BarrelInfoDialog, ChangeBarrelFillLevelDialog } from '@/app/components/barrels'
import { FarmerInfoDialog } from '@/app/components/farmers'
import { FarmerCard } from '@/app/components/home-cards'
import { styleTokens } from '@/app/core/theme'
import { Screen } from '@/app/frame/screen'
import { FormGrnDialog } from './FormGrnDialog'
import { GrnHarvestList } from './GrnHarvestList'
import { ManualGrnNumberDialog } from './ManualGrnNumberDialog'
import { PriceSummaryInput } from './PriceSummaryInput'
import { useFormGRN } from './useFormGRN'

/** Where driver and farmer agree on a price for what was collected. */
export function FarmerFormGRNScreen() {
  // `barrels` is flattened from the same harvests that the list shows, so list and sum cover the
  // same things. The footer waits for `hasAnswer`, so that no total of zero barrels appears while
  // the harvests are still being read.
  const { title, guard, harvests, barrels, facility, form, openBarrel, ...rest } = useFormGRN()
  return (
    <Screen
      guard={guard}
      title={title}
      load={harvests}
      footer={harvests.hasAnswer && <PriceSummaryInput barrels={barrels} facility={facility} onConfirm={form} />}
      sheets={
        <>
          <FarmerInfoDialog controller={rest.farmerInfo} />
          <BarrelInfoDialog controller={rest.barrelInfo} />
          <ChangeBarrelFillLevelDialog controller={rest.fillLevel} />
          <FormGrnDialog controller={rest.method} />
          <ManualGrnNumberDialog controller={rest.manualNumber} />
        </>
      }
    >
      {groups => (
        <View style={styles.content}>
          <FarmerCard name={rest.farmerName} image={rest.farmerPhoto} onPress={rest.showFarmer} />
          <GrnHarvestList groups={groups} onBarrelPress={openBarrel} />
        </View>
      )}
    </Screen>
  )
}

const styles = StyleSheet.create({
  content: { flex: 1, gap: styleTokens.spacing.md, paddingHorizontal: styleTokens.spacing.md },
})
