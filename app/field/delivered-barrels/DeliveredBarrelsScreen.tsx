/*
 * Lists the barrels left with farmers, under one heading for empty and dirty alike. Barrels load
 * while the screen is focused, then go through the source lookup, and the screen waits for both
 * loads together. The same source context goes to the lookup and to the list.
 */
import { useIsFocused } from '@react-navigation/native'
import { useBarrelsDelivered } from '@/app/components/barrels/useBarrelsDelivered'
import { ROUTES, useRouteParams } from '@/app/core/routes'
import { t } from '@/app/core/texts'
import { useScreenGuard } from '@/app/frame/guard'
import { allOf } from '@/app/frame/queries'
import { Screen } from '@/app/frame/screen'
import { BarrelsSourceContext, BarrelsSourceList, useBarrelsSources } from '@/app/scanning/sources'
import { BARREL_CONTENTS_STATUS_DIRTY, BARREL_CONTENTS_STATUS_EMPTY } from '@/domain/collection'

/** A dirty barrel goes to a farmer as an empty one does. */
const viewOf = {
  [BARREL_CONTENTS_STATUS_EMPTY]: BARREL_CONTENTS_STATUS_EMPTY,
  [BARREL_CONTENTS_STATUS_DIRTY]: BARREL_CONTENTS_STATUS_EMPTY,
} as const
const context = BarrelsSourceContext.BarrelsDeliveredOnTrip

/** What a driver has left with farmers on this trip. */
export function DeliveredBarrelsScreen() {
  const { isOnline } = useRouteParams(ROUTES.DELIVERED_BARRELS)
  const guard = useScreenGuard({ isOnline: false, requestGeolocation: false })
  const barrels = useBarrelsDelivered({ isOnline, runWhen: useIsFocused() })
  // Until there is an answer the lookup gets undefined, not an empty list. With viewOf, two empty
  // barrels and a dirty one all fall under empty, the one view type the list below asks for.
  const sources = useBarrelsSources({
    barrels: barrels.hasAnswer ? barrels.result : undefined,
    contentStatusGroups: viewOf,
    context,
  })
  return (
    <Screen guard={guard} title={t('field.deliveredBarrels.headerTitle')} load={allOf(barrels, sources)}>
      <BarrelsSourceList
        sets={sources.barrelSourceSets}
        viewType={BARREL_CONTENTS_STATUS_EMPTY}
        sourceContext={context}
      />
    </Screen>
  )
}
