/*
 * Registers the tumblers, drying tables and storages and answers the domain objects for later
 * steps. Each registration is awaited before the next begins, so the ids that the season counts
 * per type follow the order of the labels. No time or colleague is set here: the caller turns the
 * season first.
 */
import { DryingTable, JuteBagsStorage, type JuteBagsStorageType, Tumbler } from '@/domain'
import type { Season } from './Season'

const twoDigits = (number: number) => String(number).padStart(2, '0')

/** The last one is out of order. */
export async function registerTumblers(season: Season, count: number): Promise<Tumbler[]> {
  const tumblers: Tumbler[] = []
  // The list's length is the counter: length 0 gives the label "01", and a count of 0 registers
  // nothing.
  while (tumblers.length < count) {
    const labelNumber = twoDigits(tumblers.length + 1)
    const payload = {
      labelNumber,
      volumeInLitres: 1000,
      isAvailable: tumblers.length < count - 1,
      isRfidTagReady: true,
    }
    const [tumbler] = await Tumbler.register(season.newId('Tumbler'), payload)._unwrapOrThrow()
    tumblers.push(tumbler)
  }
  return tumblers
}

/** In two greenhouses. The last one is out of order. */
export async function registerTables(season: Season, count: number): Promise<DryingTable[]> {
  const tables: DryingTable[] = []
  while (tables.length < count) {
    const labelNumber = twoDigits(tables.length + 1)
    // With a count of 5, the lengths 0, 1 and 2 are below 2.5 and go to greenhouse 1, the other
    // two to greenhouse 2.
    const greenhouseNumber = tables.length < count / 2 ? 1 : 2
    const isAvailable = tables.length < count - 1
    const payload = { labelNumber, greenhouseNumber, isAvailable, isRfidTagReady: true }
    const [table] = await DryingTable.register(season.newId('DryingTable'), payload)._unwrapOrThrow()
    tables.push(table)
  }
  return tables
}

export async function registerStorages(season: Season) {
  const register = async (storageType: JuteBagsStorageType, labelNumber: string, name: string, tonnes?: number) => {
    // Without tonnes this is undefined, and spreading that adds no key, so pallets and grid cells
    // carry no limit. 5 tonnes become 5,000,000 grams.
    const capacity = tonnes && { capacityLimitInGrams: tonnes * 1_000_000 }
    const payload = { storageType, labelNumber, name, isAvailable: true, ...capacity }
    const [storage] = await JuteBagsStorage.register(season.newId('JuteBagsStorage'), payload)._unwrapOrThrow()
    return storage
  }
  const cocoon = await register('cocoon', '000001', 'Cocoon by the gate', 5)
  await register('cocoon', '000002', 'Cocoon behind the scales', 5)
  const pallet = await register('pallet', '01', 'Pallet 1')
  await register('pallet', '02', 'Pallet 2')
  const cell = await register('grid-cell', 'A1', 'A1')
  for (const name of ['A2', 'B1', 'B2']) await register('grid-cell', name, name)
  // "shipped" is the same object as the cocoon answered beside it, but "pallet" is Pallet 3 and
  // not the pallet answered beside it.
  const stock = {
    shipped: cocoon,
    full: await register('cocoon', '000003', 'Small cocoon', 2),
    filled: await register('cocoon', '000004', 'Cocoon by the wall', 5),
    closed: await register('cocoon', '000005', 'Old cocoon', 5),
    pallet: await register('pallet', '03', 'Pallet 3'),
    cell,
  }
  return { cocoon, pallet, stock }
}
