/*
 * Checks the rules between farms, plots and farmers: who may hold a plot, when a farm may change
 * its status, and how farm names are kept apart and generated. Each test that needs farmers and
 * farms builds them through the real commands after a new registry start. Where another farm is in
 * the way, the refusal is matched by that farm's id too.
 */
import { beforeEach, expect, test } from 'vitest'
import type { Farmer } from '../farmer'
import { PlotId } from '../plot'
import { messageOf, refusal, registerGrower, registerPlot, startRegistry } from '../testing'
import { Farm, FarmEntityConflict, FarmId, FarmNameGenerator, FarmStatusMismatch } from '.'
import { textHash } from './textHash'

beforeEach(() => {
  startRegistry()
})

async function registerFarm(farmer: Farmer, plotId: string, options: { name?: string; isActive?: boolean } = {}) {
  // Without isActive the farm starts inactive, and without a name it gets a generated one.
  const farm = { farmerId: farmer.id, plotId, landRight: 'lease' as const, ...options }
  const [registered] = await Farm.register(FarmId.generate(), farm)._unwrapOrThrow()
  return registered
}

async function registerActiveGrower(): Promise<Farmer> {
  const farmer = await registerGrower({ paymentMethod: { method: 'momo', confirmed: true } })
  await farmer.confirmPhoneNumber()._unwrapOrThrow()
  // Lies on a plot id of its own, so that it doesn't touch the plot under test.
  await registerFarm(farmer, PlotId.generate(), { isActive: true })
  await farmer.onboard()._unwrapOrThrow()
  return farmer
}

test('a plot lies in one active farm of an active farmer', async () => {
  const plot = await registerPlot()
  const holder = await registerActiveGrower()
  const held = await registerFarm(holder, plot.id, { isActive: true })
  const other = await registerGrower({ phoneNumber: '237677654321', name: { first: 'Paul', last: 'Biya' } })

  const active = { plotId: plot.id, landRight: 'owner' as const, isActive: true }
  const conflict = await refusal(other.registerFarm(FarmId.generate(), active))
  expect(conflict).toBeInstanceOf(FarmEntityConflict)
  // The id is that of the farm in the way, not of the one refused.
  expect(conflict).toMatchObject({
    entityId: held.id,
    message: `Plot ${plot.id} is in use by: farmer ID='${holder.id}', farm ID='${held.id}'`,
  })

  // An inactive farm may share a held plot; the conflict arises on activation.
  const [inactive] = await other.registerFarm(FarmId.generate(), { ...active, isActive: false })._unwrapOrThrow()
  expect(await refusal(inactive.activate())).toBeInstanceOf(FarmEntityConflict)
  // A farmer's own farms on the plot never stand in the way.
  const beside = await registerFarm(holder, plot.id)
  await beside.activate()._unwrapOrThrow()

  // Deactivating the farmer is enough to give the plot up, though both farms on it were active.
  await holder.deactivate()._unwrapOrThrow()
  await inactive.activate()._unwrapOrThrow()
  expect((await inactive.getPlot()._unwrapOrThrow()).id).toBe(plot.id)
  expect((await inactive.getFarmer()._unwrapOrThrow()).id).toBe(other.id)
})

test('a farm is activated and deactivated in turn', async () => {
  const farm = await registerFarm(await registerGrower(), PlotId.generate())
  expect(await refusal(farm.deactivate())).toBeInstanceOf(FarmStatusMismatch)
  await farm.activate()._unwrapOrThrow()
  expect(await refusal(farm.activate())).toBeInstanceOf(FarmStatusMismatch)
})

test('the farms of one farmer have different names', async () => {
  const farmer = await registerGrower()
  const hill = await registerFarm(farmer, PlotId.generate(), { name: 'Hill' })
  const valley = await registerFarm(farmer, PlotId.generate())
  // Despite its name the generator gives the same result for the same farmer and plot, so the test
  // can compute the expected name.
  const generated = FarmNameGenerator.generateRandom(farmer.id, valley.plotId)
  expect(valley.name).toBe(generated)

  expect(await refusal(valley.rename({ name: 'Hill' }))).toMatchObject({
    entityId: hill.id,
    message: `Farm with name "Hill" already exist for farmer ${farmer.id}`,
  })
  // A farm's own name is no conflict.
  await hill.rename({ name: 'Hill' })._unwrapOrThrow()
  await valley.rename({ name: 'Valley' })._unwrapOrThrow()
  // Without a name the farm returns to its generated one.
  await valley.rename({})._unwrapOrThrow()
  expect(valley.name).toBe(generated)

  const other = await registerGrower({ phoneNumber: '237677654321', name: { first: 'Paul', last: 'Biya' } })
  // Another farmer may use the name, as uniqueness holds per farmer.
  await registerFarm(other, PlotId.generate(), { name: 'Hill' })
  expect(await messageOf(Farm.findFarmerFarm(other.id, { name: 'Valley' }))).toBe(
    'Farm not found by query: {"name":"Valley"}',
  )
})

test('generated names stay the same for good', () => {
  // Fixed results: a change to the hash could give the same farmer and plot a different name. Both
  // values lie below 2^53, so a number holds them exactly.
  expect([textHash('abc'), textHash('')]).toEqual([5108494312905638, 7598156216211456])
  const name = FarmNameGenerator.generateRandom(
    '0190a6d0-0000-7000-8000-000000000001',
    '0190a6d0-0000-7000-8000-000000000002',
  )
  expect(name).toBe('Modest Coral Kingfisher')
})
