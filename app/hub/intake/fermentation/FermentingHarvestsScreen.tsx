/*
 * Draws a list of fermenting harvests under a header with their totals. The caller passes in the
 * whole result of useFermentingHarvests, so the state lives there and this component only connects
 * it. A press on a harvest calls openHarvest, which opens the dialog mounted here through the
 * shared sheet controller.
 */
import type { ReactNode } from 'react'
import type { ImageSourcePropType } from 'react-native'
import { HarvestsTotals, WhichWeight } from '@/app/components/barrels'
import { t } from '@/app/core/texts'
import { Screen, SummaryHeader } from '@/app/frame/screen'
import { BarrelsSourceContext, BarrelsSourceItem } from '@/app/scanning/sources'
import { BARREL_CONTENTS_STATUS_FILLED, BarrelCollection } from '@/domain/collection'
import { HarvestCards, harvestTotals } from '../harvests'
import { HarvestDialog } from './HarvestDialog'
import type { FermentingHarvests } from './useFermentingHarvests'

type FermentingHarvestsScreenProps = {
  /**
   * load feeds the list and barrels feeds the totals. Both derive from the same barrels, so the
   * header and the cards agree.
   */
  fermenting: FermentingHarvests
  title: string
  noHarvestsHint: string
  image: ImageSourcePropType
  /**
   * Left out where the screen offers no action beyond the single harvests.
   */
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
  // The totals wait for hasAnswer, so that a header of zeros does not stand in for barrels that
  // are still loading. HarvestDialog has to stay mounted here, because openHarvest waits for an
  // answer that only its buttons or the back action give.
  return (
    <Screen
      guard={guard}
      load={load}
      hint={noHarvestsHint}
      failedLabel={t('general.barrelSelectManuallyList.failedToLoadErrorLabel')}
      header={
        <SummaryHeader title={title}>
          {barrels.hasAnswer && (
            <HarvestsTotals image={image} {...harvestTotals(new BarrelCollection(barrels.result))} />
          )}
        </SummaryHeader>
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
