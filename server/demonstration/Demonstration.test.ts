/*
 * Checks the generated data from two sides. The first test starts a demonstration on a backend and
 * reads the stored entities back as a handset's sync would find them, looking for missing states,
 * pictures and times in the future. The second records a season with an earlier past and searches
 * its raw texts, so that thousands of entities need not be built to prove that ids and labels are
 * unique and references lead somewhere.
 */
import { expect, test } from 'vitest'
import {
  BarrelContentsStatuses,
  BarrelLocationStatuses,
  BarrelTypes,
  CDateTime,
  DryingTableStatuses,
  type Entity,
  entityManager,
  FarmHarvestGrades,
  FarmHarvestStatuses,
  JuteBag,
  JuteBagStatuses,
  JuteBagsStorageTypes,
  RfidTagStatuses,
  ShipmentStatuses,
  TumblerStatuses,
} from '@/domain'
import { FileContents } from '../files/FileContents'
import { newBackend } from '../testing/newBackend'
import { Demonstration } from './Demonstration'
import { recordSeason } from './recordSeason'
import { staff } from './staff'
import { newWorkplace } from './Workplace'

test('the season has everything in every state, and it all happened before now', async () => {
  const backend = newBackend()
  await new Demonstration(backend, 'season').start()
  const [facility] = backend.directory.facilitiesOf(backend.directory.findUserByEmail(staff.driver.email)?.id ?? '')
  // From 0 on, so everything the facility has is included.
  const texts = backend.entities.changedSince(0, facility?.data.id ?? '', false).map(({ text }) => text)
  const entities = texts.map(text => entityManager().deserialize(text))

  const valuesOf = (entityType: string, field: string) => {
    const ofType = entities.filter(({ _entityType }) => _entityType === entityType)
    // The cast is needed because these fields belong to the single types and not to Entity. A set
    // keeps each value once.
    return new Set(ofType.map(entity => entity[field as keyof Entity] as unknown))
  }
  const expected: [entityType: string, field: string, values: readonly string[]][] = [
    ['Barrel', 'barrelType', BarrelTypes],
    ['Barrel', 'contentsStatus', BarrelContentsStatuses],
    ['Barrel', 'locationStatus', BarrelLocationStatuses],
    ['Barrel', 'rfidTagStatus', RfidTagStatuses],
    ['FarmHarvest', 'status', FarmHarvestStatuses],
    ['Batch', 'grade', FarmHarvestGrades],
    ['Tumbler', 'status', TumblerStatuses],
    ['DryingTable', 'status', DryingTableStatuses],
    ['JuteBag', 'status', JuteBagStatuses],
    ['JuteBagsStorage', 'storageType', JuteBagsStorageTypes],
    ['Shipment', 'status', ShipmentStatuses],
  ]
  // Compared as whole sorted lists, so a state that no entity is in fails the test just as an
  // unexpected one does. The label names the field that failed.
  for (const [entityType, field, values] of expected)
    expect([...valuesOf(entityType, field)].sort(), `${entityType}.${field}`).toEqual([...values].sort())

  const pictures = entities.filter(({ _entityType }) => _entityType === 'File')
  expect(pictures.length).toBeGreaterThan(30)
  // Each File entity must have its contents in the store, under the key made from the entity
  // itself.
  expect(pictures.every(file => backend.contents.has(FileContents.keyOf(file)))).toBe(true)
  const numbered = entities.find(
    (entity): entity is JuteBag => entity instanceof JuteBag && entity.juteBagType === 'plastic',
  )
  expect(numbered?.labelNumber).toMatch(/-001$/)
  // The recorded bag took number 1 of its batch without asking the counter. Putting the season
  // back must have moved the counter on, or a handset would be given 1 a second time.
  expect(backend.bagNumbers.next(numbered?.batchIds[0] ?? '')._unwrapOrThrow()).toBe(2)
  const times = texts.flatMap(text => text.match(/\d{4}-\d\d-\d\dT[\d:.]+Z/g) ?? [])
  // Keeps the late times themselves instead of a count, so a failure shows which they are.
  expect(times.filter(time => CDateTime.fromISO(time) > CDateTime.now())).toEqual([])
})

test.each(['long', 'scattered'] as const)(
  'a %s past has things and people of its own, and all they refer to',
  async past => {
    const { entities, past: earlier } = await recordSeason(newWorkplace(), CDateTime.now(), past)
    const counts: Record<string, number> = {}
    // Starts with the ids of the season, because the past may refer to its entities too.
    const known = new Set(entities.map(({ id }) => id))
    const unique = new Set<string>()
    const references = new Set<string>()
    let labels = 0
    for (const [{ entityId, entityType }, state = ''] of earlier) {
      counts[entityType] = (counts[entityType] ?? 0) + 1
      known.add(entityId)
      // Finds labels, full names and national ids in the text: "labelNumber":"000017" yields
      // 000017.
      for (const [, label] of state.matchAll(/"(?:labelNumber|full|nationalId":\{"value)":"([^"]+)"/g)) {
        labels++
        // The type goes in front, so a barrel and a tumbler may share a label but two barrels may
        // not.
        unique.add(`${entityType} ${label}`)
      }
      for (const [, id = ''] of state.matchAll(
        /"(?:farmer|plot|village|batch|storage|shipment|grn|juteBag)Id":"([^"]+)"/g,
      ))
        references.add(id)
    }
    expect(counts).toMatchObject({
      Farmer: 5000,
      Barrel: 20_000,
      FarmHarvest: 10_000,
      Grn: 10_000,
      Batch: 3000,
      JuteBag: 15_000,
    })
    // A set drops duplicates, so the sizes agree only if no id occurs twice, within the past or
    // between past and season.
    expect(known.size).toBe(entities.length + Object.values(counts).reduce((sum, count) => sum + count, 0))
    // Every label was counted, but a repeated one entered the set once, which would make it
    // smaller.
    expect(unique.size).toBe(labels)
    // Checked after the loop, since a text may refer to an entity that comes later in the list.
    expect([...references].filter(id => !known.has(id))).toEqual([])
  },
)
