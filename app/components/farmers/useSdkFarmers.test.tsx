/*
 * Checks which farmers a name search finds, against a registry filled once for all cases. Three of
 * the farmers can be visited. The other three differ from them in one point each: no active farm,
 * deactivated, or never made active.
 */
import { renderHook } from '@testing-library/react'
import { beforeAll, expect, it } from 'vitest'
import { Surroundings } from '@/app/kit/testing/Surroundings'
import { entityManager, RegionId } from '@/domain/kernel'
import { testFacility } from '@/domain/kernel/testing'
import { registerActiveGrower, registerGrower, startRegistry } from '@/domain/registry/testing'
import { useSdkFarmers } from './useSdkFarmers'

const regionId = RegionId.generate()
/**
 * Keeps the phone numbers apart: the first call gives 11 as the last two digits, the next 12, and
 * so on. The pending grower's 00 is therefore never reached.
 */
let number = 0
/**
 * `full` is left out altogether when not given, so that the search has to work from the first and
 * last name.
 */
const register = (first: string, last: string, full?: string) =>
  registerActiveGrower({
    name: { first, last, ...(full && { full }) },
    regionId,
    phoneNumber: `2376712345${++number + 10}`,
  })

beforeAll(async () => {
  startRegistry()
  Object.assign(testFacility, { region: { id: regionId, name: 'Centre' } })
  entityManager().facilitiesRegistry.register(testFacility)
  await register('Kofi', 'Mensah')
  await register('Nana Akosua', 'Boateng')
  await register('Yaw', 'Johnson', 'Yaw 100% Johnson')
  const landless = await register('Joseph', 'Owusu')
  const farms = await landless.getActiveFarms()._unwrapOrThrow()
  await farms.eachAsync(farm => farm.deactivate())._unwrapOrThrow()
  const gone = await register('John', 'Adom')
  await gone.deactivate({})._unwrapOrThrow()
  await registerGrower({ name: { first: 'Joan', last: 'Pending' }, regionId, phoneNumber: '237671234500' })
})

// 'jo' would also fit Joseph, John and Joan, so that case proves they are left out. 'akosua b' is
// split at its space into the first name 'akosua' and the last name 'b'.
it.each([
  ['', ['Kofi Mensah', 'Nana Akosua Boateng', 'Yaw 100% Johnson']],
  ['jo', ['Yaw 100% Johnson']],
  ['ofi', []],
  ['100%', ['Yaw 100% Johnson']],
  ['kofi ', ['Kofi Mensah']],
  ['kofi men', ['Kofi Mensah']],
  ['mensah kofi', []],
  ['akosua b', ['Nana Akosua Boateng']],
])('finds by %j those who can be visited: %j', async (text, names) => {
  const { buildFarmersQuery, findVisitableFarmersChunk } = renderHook(useSdkFarmers, { wrapper: Surroundings }).result
    .current
  const found = await findVisitableFarmersChunk(buildFarmersQuery(text) ?? {})._unwrapOrThrow()
  expect(found.map(({ name }) => name.getFullName())).toEqual(names)
})
