/*
 * Gathers what a screen shows of the barrels in one car: title, guard, a joined load and the
 * empty, filled and dirty views. The barrels load first, while the screen is focused, and are then
 * passed on to be sorted into sets by their contents. The chosen view is state that follows those
 * sets, so it can change without a tap.
 */
import { useIsFocused } from '@react-navigation/native'
import { useState } from 'react'
import { useBarrelsInCar } from '@/app/components/barrels/useBarrelsInCar'
import { ROUTES, useRouteParams } from '@/app/core/routes'
import { t } from '@/app/core/texts'
import { useScreenGuard } from '@/app/frame/guard'
import { allOf, useFacilityUsers } from '@/app/frame/queries'
import { BarrelsSourceContext, useBarrelsSources } from '@/app/scanning/sources'
import {
  BARREL_CONTENTS_STATUS_DIRTY,
  BARREL_CONTENTS_STATUS_EMPTY,
  BARREL_CONTENTS_STATUS_FILLED,
  type BarrelContentsStatus,
} from '@/domain/collection'
import type { UserId } from '@/domain/kernel'

const CONTEXT = BarrelsSourceContext.BarrelsInCar
const VIEWS: readonly BarrelContentsStatus[] = [
  BARREL_CONTENTS_STATUS_EMPTY,
  BARREL_CONTENTS_STATUS_FILLED,
  BARREL_CONTENTS_STATUS_DIRTY,
]

/** The barrels in somebody's car, by what is in them and where they were picked up. */
export const useBarrelsInCarScreen = () => {
  const { isOnline, userId } = useRouteParams(ROUTES.BARRELS_IN_CAR)
  const title = useTitle(userId)
  const guard = useScreenGuard({ isOnline, requestGeolocation: false })
  const barrels = useBarrelsInCar({ userId, isOnline, runWhen: useIsFocused() })
  const sources = useBarrelsSources({
    barrels: barrels.hasAnswer ? barrels.result : undefined,
    context: CONTEXT,
  })
  const sets = sources.barrelSourceSets

  const [view, setView] = useState<BarrelContentsStatus>(BARREL_CONTENTS_STATUS_EMPTY)
  // The sets are in the order of the barrels.
  const [firstView = view] = sets.keys()
  // Setting state while rendering makes React render again at once, before the screen is painted.
  // If the sets hold only dirty barrels, the initial empty view turns into dirty. With no sets,
  // firstView falls back to view, which stops this from looping.
  if (!sets.has(view) && firstView !== view) setView(firstView)

  return {
    copy: { title },
    guard,
    load: allOf(barrels, sources),
    views: { views: VIEWS, view, onSelect: setView, sets, sourceContext: CONTEXT },
  }
}

const useTitle = (userId?: UserId): string => {
  const { getUserFullName } = useFacilityUsers()
  if (!userId) return t('general.barrelsInCar.headerTitle')
  const name = getUserFullName(userId)
  // Whoever has no name is still not the one who looks.
  return name ? t('general.barrelsInCar.headerTitleOfUser', { name }) : t('general.barrelsOffSite.headerTitle')
}
