/*
 * Checks that zones and villages can be registered and joined, and that wrong roles and wrong zone
 * names are refused.
 */
import { expect, test } from 'vitest'
import { contexts } from '@/domain/kernel/testing'
import { refusal, regionId, startRegistry } from '../testing'
import { Zone, ZoneId } from '../zone'
import { Village, VillageId } from '.'

test('the back office lays villages into zones', async () => {
  startRegistry()
  const office = contexts['farmer-relations']
  const [zone] = await Zone.register(ZoneId.generate(), { regionId, name: 'B7' }, office)._unwrapOrThrow()
  const [village] = await Village.register(VillageId.generate(), { regionId, name: 'Nkolo' }, office)._unwrapOrThrow()
  // The refused attempt comes before the accepted one, while the village has no zone yet.
  await refusal(village.assignZone({ zoneId: zone.id }, contexts.driver))
  await village.assignZone({ zoneId: zone.id }, office)._unwrapOrThrow()
  expect(await Village.loadById(village.id)._unwrapOrThrow()).toMatchObject({ name: 'Nkolo', zoneId: zone.id })

  // In turn: a small letter, a digit in front, a character too many, and none at all.
  for (const name of ['b7', '7B', 'ABC', '']) {
    await refusal(Zone.register(ZoneId.generate(), { regionId, name }, office))
  }
})
