/*
 * Loads a farmer and that farmer's farms, and lets the user pick the plot for a pick-up. The route
 * parameter which, filled or rejected, is carried through: it selects the title and, once a plot
 * is pressed, the screen that openPickupFromFarm opens with the chosen farm. The barrels card
 * leads to the barrels at the farmer instead.
 */
import { useIsFocused } from '@react-navigation/native'
import { useFarmer, useFarmerFarms } from '@/app/components/farmers'
import { navigate, ROUTES, useRouteParams } from '@/app/core/routes'
import { t } from '@/app/core/texts'
import { useScreenGuard } from '@/app/frame/guard'
import { allOf } from '@/app/frame/queries'
import { Screen, ScreenScroll } from '@/app/frame/screen'
import { FarmerPickupDetailsCards } from '../farmer-pickup/FarmerPickupDetailsCards'
import { openPickupFromFarm } from '../farmer-pickup/openPickupFromFarm'
import { FarmerPickupPlots } from './FarmerPickupPlots'

/** Asks from which of a farmer's plots the cocoa comes: a harvest is that of one plot. */
export function FarmerPickupSelectPlotScreen() {
  const { farmerId, which } = useRouteParams(ROUTES.FARMER_PICKUP_SELECT_PLOT)
  const isFocused = useIsFocused()
  const guard = useScreenGuard({ isOnline: false, requestGeolocation: false })
  const load = useFarmer({ farmerId, runWhen: isFocused })
  // Builds on the farmer from the load above, so the order of these two hooks matters.
  const farms = useFarmerFarms({ farmer: load.farmer, runWhen: isFocused })
  // allOf joins both loads, so the children get a pair in the same order. Plots fall back to an
  // empty list if the farms have no result.
  return (
    <Screen
      guard={guard}
      load={allOf(load, farms)}
      title={t(`field.farmerPickupSelectPlot.headerTitle.${which}`)}
      subtitle={t('field.farmerPickupSelectPlot.headerSubtitle')}
    >
      {([farmer, plots = []]) =>
        farmer && (
          <ScreenScroll style={{ paddingTop: 0 }}>
            <FarmerPickupDetailsCards
              farmer={farmer}
              onBarrelsCardPress={() => navigate(ROUTES.BARRELS_AT_FARMER, { farmerId })}
            />
            <FarmerPickupPlots
              farms={plots}
              onPlotSelected={farmId => openPickupFromFarm(which, { farmerId, farmId })}
            />
          </ScreenScroll>
        )
      }
    </Screen>
  )
}
