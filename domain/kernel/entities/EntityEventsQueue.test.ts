/*
 * Checks that the queue begins an append only after the one before has settled, whether that one
 * was stored, refused or thrown, by logging the beginning and the end of each write in a storage
 * whose append is replaced.
 */
import { expect, it } from 'vitest'
import { err, fromPromise, ok } from '../result'
import type { EntityEvent } from './EntityEvent'
import { EntityEventsQueue } from './EntityEventsQueue'
import { NoopEntityEventStorage } from './NoopEntityEventStorage'

it('appends one event after the other, whatever becomes of the first', async () => {
  const log: string[] = []
  const storage = new NoopEntityEventStorage()
  storage.append = ({ which }, expected = -1) => {
    log.push(`${which} begins`)
    if (which === 'thrown') throw new Error('closed database')
    const written = new Promise(resolve => setTimeout(resolve)).then(() => log.push(`${which} ends`))
    return fromPromise(written).andThen(() => (which === 'refused' ? err(new Error('conflict')) : ok(expected + 1)))
  }

  const queue = new EntityEventsQueue(storage)
  // Pushed without waiting in between, so that only the queue can keep the writes apart.
  const appends = ['refused', 'thrown', 'stored'].map(which => queue.push({ which } as EntityEvent, 4))
  await queue.awaitFinished()
  expect(log).toEqual(['refused begins', 'refused ends', 'thrown begins', 'stored begins', 'stored ends'])
  const results = await Promise.all(appends)
  // The refused and the thrown append both settle as errors, shown as undefined; the stored one
  // answers 4 + 1 = 5.
  expect(results.map(result => result.unwrapOr(undefined))).toEqual([undefined, undefined, 5])
})
