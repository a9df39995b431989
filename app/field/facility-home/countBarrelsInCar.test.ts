/*
 * Runs the count against a real sequence of domain steps and checks it for two people, so that it
 * also proves that barrels are counted per carrier.
 */
import { expect, it } from 'vitest'
import { CollectionDay } from '@/domain/collection/testing'
import { entityManager } from '@/domain/kernel'
import { contexts } from '@/domain/kernel/testing'
import { countBarrelsInCar } from './countBarrelsInCar'

it('counts what a driver can return: of the filled barrels only those that were signed for', async () => {
  const day = new CollectionDay()
  const empty = await day.registerBarrel()
  const dirty = await day.handBarrelToFarmer()
  await dirty.pickUpFromFarmer({ farmerId: day.farmerId, contentsStatus: 'dirty' })._unwrapOrThrow()
  await empty.pickUpFromPickupZone()._unwrapOrThrow()
  // Two barrels are collected and signed for, then a third is collected without a signature: three
  // filled barrels in the car, but a count of 2.
  await day.sign(await day.collect([50, 40]))
  await day.collect([50])

  const count = (user: keyof typeof contexts) => countBarrelsInCar(entityManager(), contexts[user].userId)
  expect(await count('driver')).toEqual({ emptyBarrelsCount: 1, dirtyBarrelsCount: 1, filledBarrelsCount: 2 })
  expect(await count('field-agent')).toEqual({ emptyBarrelsCount: 0, dirtyBarrelsCount: 0, filledBarrelsCount: 0 })
})
