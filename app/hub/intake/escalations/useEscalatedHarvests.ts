/*
 * Finds the escalated harvests and pairs them with their barrels, grouped into sources. Harvests
 * are read first, then the barrels that carry their ids, and each harvest source is matched back
 * to its harvest. The list is built from sources, so a harvest without one does not appear.
 */
import { useLoader } from '@/app/frame/queries'
import { buildFilledSourceSetsByOrigin } from '@/app/scanning/sources'
import { Barrel, FARM_HARVEST_STATUS_ESCALATED, FarmHarvest } from '@/domain/collection'
import { entityManager, type ResultAsync } from '@/domain/kernel'
import { type HarvestSource, isHarvestSource } from '../harvests'

export type EscalatedHarvest = { farmHarvest: FarmHarvest; source: HarvestSource }

/** The newest first. */
const findEscalatedHarvests = (): ResultAsync<EscalatedHarvest[]> =>
  entityManager()
    .findMany(FarmHarvest, { status: FARM_HARVEST_STATUS_ESCALATED })
    .andThen(harvests =>
      entityManager()
        .findMany(Barrel, { farmHarvestId: harvests.map(({ id }) => id) })
        .andThen(barrels => buildFilledSourceSetsByOrigin(barrels))
        .map(({ sources }) =>
          sources.filter(isHarvestSource).flatMap(source => {
            // The source knows its harvest only by id, while the cards also need fields such as
            // escalatedBy.
            const farmHarvest = harvests.find(({ id }) => id === source.group.farmHarvestId)
            // flatMap drops the empty array, so a source without a matching harvest vanishes.
            return farmHarvest ? { farmHarvest, source } : []
          }),
        ),
    )
    .map(found => found.sort((a, b) => escalationTime(b) - escalationTime(a)))

/**
 * Times of 1000 and 2000 compare as 2000 first. A missing time counts as 0 and goes last.
 */
const escalationTime = ({ farmHarvest }: EscalatedHarvest) => farmHarvest.escalatedAt?.toMillis() ?? 0

/** The harvests that somebody has doubts about, with all that a supervisor needs to decide. */
export const useEscalatedHarvests = ({ runWhen }: { runWhen: boolean }) =>
  useLoader<EscalatedHarvest[]>(
    { runWhen, isOnline: true },
    { name: 'useEscalatedHarvests', initial: [], key: [], read: findEscalatedHarvests },
  )
