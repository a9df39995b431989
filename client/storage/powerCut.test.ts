/*
 * Runs one small workload again and again, allowing it one more step each time before the power
 * goes, until a run gets to its end. After each run the databases are copied and a second
 * application starts on the copy. What it finds there is held against what the first had reported
 * as recorded.
 */
import { expect, test } from 'vitest'
import { Barrel, BarrelId, registerBarrelPackage } from '@/domain/collection/barrel'
import { combineAsync, entityManager } from '@/domain/kernel'
import { createSqliteDriver } from '../sqlite/sqliteDriver.node'
import { copyDatabases, makeDirectory } from '../testing/directories'
import { withPowerFor } from '../testing/powerCut'
import { startOnDisk } from '../testing/startOnDisk'

/** Registers two barrels and changes both, as one command each. Answers what was reported as recorded. */
async function work(recorded: string[]): Promise<void> {
  const register = (labelNumber: string) =>
    Barrel.register(BarrelId.generate(), { barrelType: 'standard', labelNumber }).map(([barrel]) => {
      // Version 0 is that of a first event: appended without an expected version, it counts as -1
      // + 1.
      recorded.push(`${barrel.id} 0`)
      return barrel
    })
  const barrels = await entityManager().do(() => combineAsync(register('000001'), register('000002')))
  for (const barrel of barrels._unsafeUnwrap()) {
    const written = await entityManager().do(() => barrel.markRfidTagWritten())
    if (written.isOk()) recorded.push(`${barrel.id} 1`)
  }
}

test('loses nothing that was recorded, wherever the battery dies', async () => {
  for (let steps = 0, isDone = false; !isDone; steps++) {
    const directory = makeDirectory()
    const { driver, isCut } = withPowerFor(steps, createSqliteDriver({ directory }))
    startOnDisk(driver)
    registerBarrelPackage()
    const recorded: string[] = []
    // Work that was cut off may never settle, so the cut has to end the wait too. When the work
    // wins, this pass is still checked before the loop ends.
    isDone = await Promise.race([work(recorded).then(() => true), isCut.then(() => false)])

    const rescued = makeDirectory()
    copyDatabases(directory, rescued)
    const { events, storage } = startOnDisk(createSqliteDriver({ directory: rescued }))
    registerBarrelPackage()
    // This first query catches up before it reads, so a barrel whose event was stored but whose
    // row was not is found too.
    const barrels = (await entityManager().findMany(Barrel, {}))._unsafeUnwrap()

    const stored: string[] = []
    for await (const [{ metadata }, version] of events.readAllEvents()) stored.push(`${metadata.entityId} ${version}`)
    // More may be stored than was reported, as when the cut falls between storing an event and
    // noting it here.
    expect(stored, `after ${steps} steps`).toEqual(expect.arrayContaining(recorded))
    // Every barrel is as its last event left it, and takes the next one.
    const versions = new Map(stored.map(line => line.split(' ') as [string, string]))
    // Of the lines `x 0` and `x 1` the map keeps the later one, as the text `1`, so the version is
    // compared as text.
    const found = barrels.map(({ id, entityVersion }) => [id, String(entityVersion)])
    expect(found.toSorted(), `after ${steps} steps`).toEqual([...versions].toSorted())
    for (const barrel of barrels) (await barrel.markBarrelDamaged())._unsafeUnwrap()
    ;(await storage.flush())._unsafeUnwrap()
  }
})
