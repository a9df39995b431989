/*
 * Checks the set-up of the domain through what the entity manager shows afterwards: the registered
 * types, the archiver, and the context that events are given. The entity manager is shared by the
 * whole process, so it is reset before each test, and each test calls `bootstrap` itself.
 */
import { beforeEach, expect, it } from 'vitest'
import { CDateTime, DomainSdk, entityManager, FullName, Money, NationalId, serializer } from '.'
import { contexts, InMemoryEntityStorage, InMemoryEventStorage } from './kernel/testing'

beforeEach(() => entityManager.reset())

it('knows every entity by its name, and restores the values in stored texts', () => {
  DomainSdk.bootstrap()
  // The order counts as well, since `toEqual` compares arrays place by place. A newly registered
  // package has to be added here at its position.
  expect(entityManager.getRegisteredTypes()).toEqual([
    'Zone',
    'Village',
    'File',
    'Plot',
    'Farm',
    'Farmer',
    'Barrel',
    'Batch',
    'BatchComment',
    'BatchMetric',
    'DryingTable',
    'FarmHarvest',
    'Grn',
    'JuteBag',
    'JuteBagHarvest',
    'JuteBagsStorage',
    'Shipment',
    'Tumbler',
  ])

  const values = {
    at: CDateTime.fromISO('2025-03-14T08:00:00Z'),
    price: new Money('XAF', 200),
    name: FullName.construct({ first: 'Amina', last: 'Ngo' })._unwrapOrThrow(),
    nationalId: NationalId.fromString('123456789')._unwrapOrThrow(),
  }
  const restored = serializer.deserialize<typeof values>(serializer.serialize(values))
  expect([restored.price, restored.name, restored.nationalId]).toEqual([values.price, values.name, values.nationalId])
  // Equal fields would not be enough: the restored price has to be a real `Money` again, with its
  // methods.
  expect(restored.price).toBeInstanceOf(Money)
  expect(restored.at.toMillis()).toBe(values.at.toMillis())
})

it('archives only where it is asked to', () => {
  DomainSdk.bootstrap()
  expect(entityManager().canArchive()).toBe(false)
  // Without this the second `bootstrap` would meet the registrations of the first.
  entityManager.reset()
  DomainSdk.bootstrap({ entityRegister: { registerArchiver: true } })
  expect(entityManager().canArchive()).toBe(true)
})

it('changes the user without touching the clock', () => {
  // A fixed time that only `configure` is told of. Finding it again after `changeContext` shows
  // that the clock was kept.
  const now = CDateTime.fromISO('2025-03-14T08:00:00Z')
  DomainSdk.bootstrap()
  DomainSdk.configure(new InMemoryEventStorage(), new InMemoryEntityStorage(), { datetimeProvider: () => now })
  DomainSdk.changeContext({ context: contexts.driver })
  expect(entityManager().eventContextProvider.mergeContext()._unwrapOrThrow()).toMatchObject({
    userId: contexts.driver.userId,
    dateTime: now,
  })
})
