import { useNavigation } from '@react-navigation/native'
import type { ReactNode } from 'react'
import { type ImageSourcePropType, StyleSheet, View } from 'react-native'
import { useSafeAreaInsets } from 'react-native-safe-area-context'
import { HarvestsTotals, WhichWeight } from '@/app/components/barrels'
import { t } from '@/app/core/texts'
import { styleTokens, useAppTheme } from '@/app/core/theme'
import { Screen } from '@/app/frame/screen'
import { NavHeader } from '@/app/kit/headers/NavHeader'
import { BarrelsSourceContext, BarrelsSourceItem } from '@/app/scanning/sources'
import { BARREL_CONTENTS_STATUS_FILLED, BarrelCollection } from '@/domain/collection'
import { HarvestCards, harvestTotals } from '../harvests'
import { HarvestDialog } from './HarvestDialog'
import type { FermentingHarvests } from './useFermentingHarvests'

type FermentingHarvestsScreenProps = {
  fermenting: FermentingHarvests
  title: string
  noHarvestsHint: string
  image: ImageSourcePropType
  footer?: ReactNode
}

/** Harvests in closed barrels: what they add up to, and each of them. */
export function FermentingHarvestsScreen({
  fermenting: { guard, barrels, load, sheet, openHarvest },
  title,
  noHarvestsHint,
  image,
  footer,
}: FermentingHarvestsScreenProps) {
  const { colors } = useAppTheme()
  const navigation = useNavigation()
  const { top } = useSafeAreaInsets()
  // The colour of the header goes on behind the system's bar.
  const header = { marginTop: -top, paddingTop: Math.max(top, styleTokens.spacing.md) }
  return (
    <Screen
      guard={guard}
      load={load}
      hint={noHarvestsHint}
      failedLabel={t('general.barrelSelectManuallyList.failedToLoadErrorLabel')}
      header={
        <View style={[styles.header, header, { backgroundColor: colors.surfaceContainer }]}>
          <NavHeader title={title} onBack={navigation.goBack} />
          {barrels.hasAnswer && (
            <HarvestsTotals image={image} {...harvestTotals(new BarrelCollection(barrels.result))} />
          )}
        </View>
      }
      footer={footer}
      sheets={<HarvestDialog controller={sheet} />}
    >
      {harvests => (
        <HarvestCards
          harvests={harvests}
          keyOf={({ key }) => key}
          renderCard={harvest => (
            <BarrelsSourceItem
              source={harvest}
              sourceContext={BarrelsSourceContext.BarrelsInFermentation}
              viewType={BARREL_CONTENTS_STATUS_FILLED}
              withWeight={WhichWeight.Wet}
              onPress={() => void openHarvest(harvest)}
            />
          )}
        />
      )}
    </Screen>
  )
}

const styles = StyleSheet.create({
  header: { paddingBottom: styleTokens.spacing.md },
})
