/*
 * Checks which event reaches an archiver, what stays collected after a failure, and how entities
 * fare that are already gone or that nobody can archive. Each test starts in memory with a new
 * manager; makeClosedBasket collects a basket with its closing event, and archiveCollected plays
 * the flush. The archiver fails for the basket held in stuck and notes in archivedFor the event of
 * every attempt.
 */
import { beforeEach, expect, it } from 'vitest'
import { entityManager } from '../entities/sharedEntityManager'
import { RuntimeError } from '../errors'
import { errAsync, okAsync } from '../result'
import { startInMemory, testTenantId } from '../testing'
import { Basket, E_BASKET } from '../testing/Basket'
import { EntityId } from '../values/entityId'
import { UserId } from '../values/fullEntityId'
import { EntityArchiverManager } from './EntityArchiverManager'

const systemUserId = UserId.generate()
/**
 * Fails for any other tenant, so archiving succeeds only if the manager asks with the entity's own
 * tenant.
 */
const systemUsers = {
  getSystemUserId: (tenantId: string) => (tenantId === testTenantId ? okAsync(systemUserId) : errAsync(new Error())),
}

let manager: EntityArchiverManager
let stuck: Basket | undefined
let archivedFor: string[]

beforeEach(() => {
  startInMemory()
  entityManager.register(E_BASKET, Basket)
  stuck = undefined
  archivedFor = []
  manager = new EntityArchiverManager().setSystemUserIdProvider(systemUsers).register({
    entityType: E_BASKET,
    archive(basket: Basket, event, userId) {
      // Noted before the outcome is known, so failed attempts are listed too. The next line
      // compares by identity and thus needs the loader to return the instance that the test holds.
      archivedFor.push(event.id)
      return basket === stuck ? errAsync(new Error('Stuck')) : basket.archive({ userId, userRoles: ['system'] })
    },
  })
})

async function makeClosedBasket() {
  const [basket] = await Basket.make(EntityId().generate(), { name: 'Reed' })._unwrapOrThrow()
  const closed = await basket.close()._unwrapOrThrow()
  manager.collect(basket, closed)
  return { basket, closed }
}

const archiveCollected = () => manager.archiveCollected(entityManager().entityLoader)

it('archives every collected entity once, and tries again what failed', async () => {
  const first = await makeClosedBasket()
  const second = await makeClosedBasket()
  const reopened = await first.basket.reopen()._unwrapOrThrow()
  // Same entity, same key: the reopening event replaces the closing one.
  manager.collect(first.basket, reopened)

  stuck = second.basket
  expect((await archiveCollected())._unsafeUnwrapErr().message).toBe('Stuck')
  expect(first.basket.archivedAt).toBeDefined()
  expect(second.basket.archivedAt).toBeUndefined()

  stuck = undefined
  await archiveCollected()._unwrapOrThrow()
  expect(second.basket.archivedAt).toBeDefined()
  // The first flush tried both baskets, the second only the one that had failed.
  expect(archivedFor).toEqual([reopened.id, second.closed.id, second.closed.id])
  expect(manager.hasEntitiesToArchive()).toBe(false)
})

it('is not held up by an entity that is gone already', async () => {
  const { basket } = await makeClosedBasket()
  // The basket stays collected after its deletion. The flush still finds it, skips the archiver
  // and drops the entry.
  await basket.delete()._unwrapOrThrow()
  await archiveCollected()._unwrapOrThrow()
  expect(archivedFor).toEqual([])
  expect(manager.hasEntitiesToArchive()).toBe(false)
})

it('keeps what it cannot archive for want of a system user or an archiver', async () => {
  await makeClosedBasket()
  // Called without an argument, this takes the provider away.
  manager.setSystemUserIdProvider()
  expect((await archiveCollected())._unsafeUnwrapErr()).toEqual(
    new RuntimeError('SystemUserIdProvider was not configured'),
  )
  expect(manager.hasEntitiesToArchive()).toBe(true)

  // Forgets archivers and collected entities but not the provider, which is missing here only
  // because it was removed above.
  manager.reset()
  await makeClosedBasket()
  manager.setSystemUserIdProvider(systemUsers)
  expect((await archiveCollected())._unsafeUnwrapErr()).toEqual(
    new RuntimeError('No archiver for Basket is registered'),
  )
  expect(manager.hasEntitiesToArchive()).toBe(true)
})
