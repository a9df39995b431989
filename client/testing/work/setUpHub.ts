/*
 * Fills an empty hub with barrels, tumblers, drying tables and one pallet, registered one after
 * another. A refused registration throws and ends the set-up.
 */
import { Barrel, DryingTable, entityManager, JuteBagsStorage, Tumbler } from '@/domain'
import { newId } from './steps'

/**
 * Counts from 1 and pads with zeros: `numbers(3, 2)` gives 01, 02 and 03.
 */
const numbers = (count: number, digits: number) =>
  Array.from({ length: count }, (_, i) => String(i + 1).padStart(digits, '0'))

/** Enough to work with, and little enough to be fought over. */
export async function setUpHub(): Promise<void> {
  const ready = { isAvailable: true, isRfidTagReady: true }
  for (const labelNumber of numbers(14, 6)) {
    await Barrel.register(newId(), { barrelType: 'small', labelNumber, isRfidTagReady: true })._unwrapOrThrow()
  }
  for (const labelNumber of numbers(3, 2)) {
    await Tumbler.register(newId(), { labelNumber, volumeInLitres: 1000, ...ready })._unwrapOrThrow()
  }
  for (const labelNumber of numbers(2, 2)) {
    await DryingTable.register(newId(), { labelNumber, greenhouseNumber: 1, ...ready })._unwrapOrThrow()
  }
  const pallet = { storageType: 'pallet', name: '01', labelNumber: '01', isAvailable: true } as const
  await JuteBagsStorage.register(newId(), pallet)._unwrapOrThrow()
  // Comes last, so that it covers all the registrations above.
  await entityManager().flush()._unwrapOrThrow()
}
