/*
 * Gathers what the screen of one farmer's barrels needs: the guard, the query, the grouping by
 * contents and source, and the chosen view. The barrels flow from the query into the grouping,
 * whose counts then decide which view can be shown.
 */
import { useIsFocused } from '@react-navigation/native'
import { useState } from 'react'
import { useBarrelsAtFarmer } from '@/app/components/farmers'
import { ROUTES, useRouteParams } from '@/app/core/routes'
import { t } from '@/app/core/texts'
import { useScreenGuard } from '@/app/frame/guard'
import { allOf } from '@/app/frame/queries'
import { BarrelsSourceContext, useBarrelsSources } from '@/app/scanning/sources'
import {
  BARREL_CONTENTS_STATUS_DIRTY,
  BARREL_CONTENTS_STATUS_EMPTY,
  BARREL_CONTENTS_STATUS_FILLED,
} from '@/domain/collection'

const CONTEXT = BarrelsSourceContext.BarrelsAtFarmer
const VIEWS = [BARREL_CONTENTS_STATUS_EMPTY, BARREL_CONTENTS_STATUS_FILLED] as const
type View = (typeof VIEWS)[number]

/**
 * Dirty barrels are shown among the empty ones, so three statuses share two views.
 */
const viewOf = {
  [BARREL_CONTENTS_STATUS_EMPTY]: BARREL_CONTENTS_STATUS_EMPTY,
  [BARREL_CONTENTS_STATUS_DIRTY]: BARREL_CONTENTS_STATUS_EMPTY,
  [BARREL_CONTENTS_STATUS_FILLED]: BARREL_CONTENTS_STATUS_FILLED,
} as const

/** The barrels at a farmer, by what is in them and where they came from. */
export const useBarrelsAtFarmerScreen = () => {
  const { farmerId } = useRouteParams(ROUTES.BARRELS_AT_FARMER)
  const guard = useScreenGuard({ isOnline: false })
  // Ties the query to the focus of the screen.
  const barrels = useBarrelsAtFarmer({ farmerId, runWhen: useIsFocused() })
  const sources = useBarrelsSources({
    barrels: barrels.hasAnswer ? barrels.result : undefined,
    contentStatusGroups: viewOf,
    context: CONTEXT,
  })
  // A view without a set counts as 0.
  const countOf = (shown: View) => sources.barrelSourceSets.get(shown)?.barrelsCount ?? 0

  const [view, setView] = useState<View>(BARREL_CONTENTS_STATUS_EMPTY)
  // Keeps the chosen view while it has barrels, or else takes the first view that has some. With 0
  // empty and 3 filled barrels it shows the filled ones; with none at all the choice stays.
  const shownView = countOf(view) > 0 ? view : (VIEWS.find(countOf) ?? view)
  // Setting state while rendering makes React render again at once, before the children. The
  // condition ends the loop.
  if (view !== shownView) setView(shownView)

  return {
    copy: { title: t('field.barrelsAtFarmer.headerTitle') },
    guard,
    load: allOf(barrels, sources),
    views: { views: VIEWS, view, onSelect: setView, sets: sources.barrelSourceSets, sourceContext: CONTEXT },
  }
}
