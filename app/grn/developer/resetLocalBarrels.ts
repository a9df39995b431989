import { LOCAL_BARRELS_IDS } from '@/app/core/config'
import { Barrel } from '@/domain/collection'
import { type EntityManager, ResultAsync, recordTogether } from '@/domain/kernel'

/** Empties the barrels that the settings name: all of them, or none. */
export const resetLocalBarrels = (em: EntityManager) =>
  em.do(() =>
    em
      .findMany(Barrel, LOCAL_BARRELS_IDS)
      .andThen(barrels => recordTogether(on => ResultAsync.combine(barrels.map(barrel => on(barrel).resetToEmpty())))),
  )
