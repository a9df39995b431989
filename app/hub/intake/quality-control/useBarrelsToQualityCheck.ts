/*
 * Queries the barrels at a facility that await quality control and narrows the answer by the state
 * of their harvests. The query selects by place and location status, then
 * keepAwaitingQualityControl runs on what it returns. Without a facilityId there is no query,
 * whatever runWhen says.
 */
import { keepBarrelsOfHarvests } from '@/app/components/farm-harvests'
import { useSdkQuery } from '@/app/frame/queries'
import {
  BARREL_LOCATION_STATUS_AWAITING_QUALITY_CONTROL,
  Barrel,
  BarrelLocation,
  FARM_HARVEST_STATUS_AWAITING_QUALITY_CONTROL,
} from '@/domain/collection'
import type { FacilityId, ResultAsync } from '@/domain/kernel'

/**
 * Barrels of an escalated harvest go first, then the status of the harvest decides. A barrel
 * without harvest data passes the first filter.
 */
const keepAwaitingQualityControl = (barrels: Barrel[]): ResultAsync<Barrel[]> =>
  keepBarrelsOfHarvests(
    barrels.filter(({ harvest }) => !harvest?.escalationStatus),
    ({ status }) => status === FARM_HARVEST_STATUS_AWAITING_QUALITY_CONTROL,
  )

/** The barrels at a facility whose cocoa nobody has judged yet. */
export const useBarrelsToQualityCheck = ({ facilityId, runWhen }: { facilityId?: FacilityId; runWhen: boolean }) =>
  useSdkQuery(Barrel, {
    query: facilityId
      ? {
          location: BarrelLocation.facility(facilityId),
          locationStatus: BARREL_LOCATION_STATUS_AWAITING_QUALITY_CONTROL,
        }
      : undefined,
    key: [facilityId],
    runWhen: facilityId !== undefined && runWhen,
    isOnline: true,
    postprocess: keepAwaitingQualityControl,
  })
