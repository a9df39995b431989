import { DryingTable, JuteBagsStorage, type JuteBagsStorageType, Tumbler } from '@/domain'
import type { Season } from './Season'

const twoDigits = (number: number) => String(number).padStart(2, '0')

/** The last one is out of order. */
export async function registerTumblers(season: Season, count: number): Promise<Tumbler[]> {
  const tumblers: Tumbler[] = []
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
    const capacity = tonnes && { capacityLimitInGrams: tonnes * 1_000_000 }
    const payload = { storageType, labelNumber, name, isAvailable: true, ...capacity }
    const [storage] = await JuteBagsStorage.register(season.newId('JuteBagsStorage'), payload)._unwrapOrThrow()
    return storage
  }
  const cocoon = await register('cocoon', '000001', 'Cocoon by the gate', 5)
  await register('cocoon', '000002', 'Cocoon behind the scales', 5)
  const pallet = await register('pallet', '01', 'Pallet 1')
  await register('pallet', '02', 'Pallet 2')
  for (const cell of ['A1', 'A2', 'B1', 'B2']) await register('grid-cell', cell, cell)
  return { cocoon, pallet }
}
