import { useSdkQuery } from '@/app/frame/queries'
import {
  BARREL_LOCATION_STATUS_AWAITING_FERMENTATION,
  Barrel,
  BarrelLocation,
  type FarmHarvest,
} from '@/domain/collection'
import type { FacilityId } from '@/domain/kernel'
import { isAnaerobic, isBatchable, isReadyForBatch } from './fermentation'
import { keepBarrelsOfHarvests } from './keepBarrelsOfHarvests'

type FermentingBarrelsOptions = {
  facilityId?: FacilityId
  /** As a rule the focus of the screen. Nothing is loaded without it. */
  runWhen?: boolean
}

const useFermentingBarrels = (
  { facilityId, runWhen }: FermentingBarrelsOptions,
  passes: (harvest: FarmHarvest) => boolean,
) =>
  useSdkQuery(Barrel, {
    query: facilityId
      ? {
          location: BarrelLocation.facility(facilityId),
          locationStatus: BARREL_LOCATION_STATUS_AWAITING_FERMENTATION,
        }
      : undefined,
    key: [facilityId],
    runWhen: facilityId !== undefined && runWhen === true,
    isOnline: true,
    postprocess: barrels => keepBarrelsOfHarvests(barrels, passes),
  })

/** Barrels that have fermented long enough, or that somebody marked ready. */
export const useReadyForBatchBarrels = (options: FermentingBarrelsOptions) =>
  useFermentingBarrels(options, isReadyForBatch)

export const useAnaerobicBarrels = (options: FermentingBarrelsOptions) => useFermentingBarrels(options, isAnaerobic)

/** Barrels that may go into a batch, however long they have fermented. */
export const useBatchableBarrels = (options: FermentingBarrelsOptions) => useFermentingBarrels(options, isBatchable)
