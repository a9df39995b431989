import { type FarmHarvest, type FarmHarvestController, FarmHarvestId } from '@/domain/collection'
import { type EntityId, type ResultAsync, recordTogether } from '@/domain/kernel'

export type Decisions<Decision> = {
  /** On every barrel that is not marked. */
  main: Decision
  /** On some barrels apart from the others. */
  marked?: { barrelIds: readonly EntityId[]; decision: Decision }
}

type Ways<Decision> = {
  takeOnAll: (controller: FarmHarvestController, decision: Decision) => ResultAsync<unknown>
  /** These barrels become a harvest of their own, and the decision is about that one. */
  takeOnSome: (
    controller: FarmHarvestController,
    decision: Decision,
    newId: FarmHarvestId,
    barrelIds: readonly EntityId[],
  ) => ResultAsync<unknown>
}

/** Decides on a harvest as a whole or in two parts. Both are recorded, or neither. */
export const decideOnHarvest = <Decision>(
  found: FarmHarvest,
  { main, marked }: Decisions<Decision>,
  { takeOnAll, takeOnSome }: Ways<Decision>,
): ResultAsync<unknown> =>
  recordTogether(on => {
    const harvest = on(found)
    const controller = harvest.getController()
    if (!marked) return takeOnAll(controller, main)
    const { barrelIds, decision } = marked
    return harvest
      .getBarrels()
      .andThrough(barrels => barrels.withIds(barrelIds))
      .andThen(barrels =>
        barrelIds.length === barrels.length
          ? takeOnAll(controller, decision)
          : takeOnSome(controller, decision, FarmHarvestId.generate(), barrelIds).andThen(() =>
              takeOnAll(controller, main),
            ),
      )
  })
