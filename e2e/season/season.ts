/*
 * Strings the steps of one season together on three handsets that share one server. What a step
 * returns is handed to later ones: the tagged barrel to each scan, the tumbler to drying, and the
 * total, tumbler and table to `followBack`. No step can be left out or moved, as each relies on
 * the state the earlier ones left.
 */
import { expect } from 'vitest'
import type { RunningServer } from '@/server'
import type { Handset } from '../harness/Screen'
import { bringIn, collect, registerAndTag } from './collecting'
import { followBack } from './followBack'
import { bag, dry, endFermentation, escalate, fillTumbler, letPass, weigh } from './processing'
import { ship, store } from './shipping'

const FARMER = 'Bernard Abega'
const DOUBT = 'Smells of petrol'
/** On no jute bag yet. */
const CABLE_TIE = '990001'

type People = Record<'operator' | 'driver' | 'supervisor', Handset>

/** One barrel of cocoa goes through all hands, and is followed back from the lorry to the farmer. */
export async function spendSeason({ operator, driver, supervisor }: People, server: RunningServer) {
  const barrel = await registerAndTag(operator, '004711')
  const total = await collect(driver, barrel, FARMER)
  // In the printer language ZPL, `^FD` opens a field's data and `^FS` closes it, so the total must
  // fill a whole field.
  expect((await driver.printedLabels()).join()).toContain(`^FD${total}^FS`)
  await bringIn(driver)

  await weigh(operator, barrel, FARMER)
  await escalate(operator, FARMER, DOUBT)
  await letPass(supervisor, barrel, DOUBT)

  await endFermentation(operator, FARMER)
  const tumbler = await fillTumbler(operator, barrel, server)
  const table = await dry(operator, tumbler, server)
  await bag(operator, CABLE_TIE)
  await store(operator, CABLE_TIE)
  await ship(operator, CABLE_TIE)
  await followBack(operator, { farmer: FARMER, tumbler, table, total })
}
