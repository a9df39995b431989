/*
 * Loads the barrels located at one farmer, with an empty list to fall back on.
 */
import { ownAnswer, useSdkQuery } from '@/app/frame/queries'
import { Barrel, BarrelLocation } from '@/domain/collection'
import type { FarmerId } from '@/domain/registry'

/**
 * One array for all renders, since a fresh `[]` each time would look changed to whoever compares
 * by reference.
 */
const NONE: Barrel[] = []

type BarrelsAtFarmerOptions = { farmerId?: FarmerId; isOnline?: boolean; runWhen?: boolean }

/** The barrels that stand at a farmer, whatever they hold. */
export const useBarrelsAtFarmer = ({ farmerId, isOnline, runWhen = true }: BarrelsAtFarmerOptions) => {
  // Without a farmer there is neither a query nor a run.
  const load = useSdkQuery(Barrel, {
    query: farmerId ? { location: BarrelLocation.farmer(farmerId) } : undefined,
    key: [farmerId],
    runWhen: runWhen && farmerId !== undefined,
    isOnline,
  })
  return ownAnswer(load, NONE)
}
