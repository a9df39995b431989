import { expect, vi } from 'vitest'
import { entityManager, type Result, type ResultAsync, type UserRole } from '@/domain/kernel'
import { FarmHarvest } from '../farm-harvest'
import type { CollectionDay } from './CollectionDay'

/** A command that must be refused: what it is, who gives it, what the error says, and how the day comes to it. */
export type Refusal<Day extends CollectionDay = CollectionDay> = [
  what: string,
  role: UserRole,
  error: string,
  arrange: (day: Day) => Promise<() => ResultAsync<unknown>>,
]

/** Runs the command and sees to it that it stores no event and changes nothing. */
export async function leavingNoTrace(
  day: CollectionDay,
  command: () => ResultAsync<unknown>,
): Promise<Result<unknown>> {
  const before = await everything()
  const append = vi.spyOn(day.storages.events, 'append')
  const outcome = await command()
  expect(append).not.toHaveBeenCalled()
  expect(await everything()).toEqual(before)
  return outcome
}

/** Every entity as it would be stored, and the barrels that each harvest holds. */
async function everything() {
  const found = entityManager.getRegisteredTypes().map(type => entityManager().findMany(type, {})._unwrapOrThrow())
  const harvests = await entityManager().findMany<FarmHarvest>(FarmHarvest, {})._unwrapOrThrow()
  const held = harvests.map(harvest =>
    harvest
      .getBarrels()
      .map(barrels => barrels.exportEntityIds().sort())
      .unwrapOr('in a batch'),
  )
  const texts = (await Promise.all(found)).flat().map(entity => entityManager().serialize(entity))
  return [texts, await Promise.all(held)]
}
