/*
 * Finds the barrels in two steps: a query by place, contents and person, then a filter by time
 * over what it brought.
 */
import { useSelector } from 'react-redux'
import { getTripStartedAt } from '@/app/core/session/trip'
import { selectUserId } from '@/app/core/store'
import { useSdkQuery } from '@/app/frame/queries/useSdkQuery'
import {
  BARREL_CONTENTS_STATUS_DIRTY,
  BARREL_CONTENTS_STATUS_EMPTY,
  BARREL_LOCATION_TYPE_FARMER,
  Barrel,
} from '@/domain/collection'

type DeliveredOptions = { isOnline?: boolean; runWhen?: boolean; key?: readonly unknown[] }

/** The barrels that the signed-in person has left with farmers since the trip began. */
export const useBarrelsDelivered = ({ isOnline, runWhen = true, key = [] }: DeliveredOptions) => {
  const userId = useSelector(selectUserId)
  return useSdkQuery(Barrel, {
    query: {
      location: { type: BARREL_LOCATION_TYPE_FARMER },
      contentsStatus: [BARREL_CONTENTS_STATUS_EMPTY, BARREL_CONTENTS_STATUS_DIRTY],
      pickedUpBy: userId,
    },
    key: [userId, ...key],
    runWhen: runWhen && userId !== undefined,
    isOnline,
    // Without a trip `startedAt` is undefined and the filter refuses every barrel. A barrel with
    // no `locationChangedAt` is refused too, and one moved at the very moment of the start still
    // counts.
    postprocess: barrels =>
      getTripStartedAt().map(startedAt =>
        barrels.filter(({ locationChangedAt }) => startedAt && locationChangedAt && locationChangedAt >= startedAt),
      ),
  })
}
