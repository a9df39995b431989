/*
 * Measures the first synchronisation, the memory and the waiting times of hub and field workers on
 * a large set of data. The same measurements are made for two seeds, and the second set becomes
 * the scattered figure of the first. Hub and field each get their own browser profile on the same
 * server. The walks do the tapping, while the repeating function here collects their times and
 * turns them into medians.
 */
import type { Page } from 'playwright-core'
import { arriveAtFacility } from '@/e2e/field/pickup'
import { openAtFacility, signIn } from '@/e2e/shell/signIn'
import { buildWeb } from '@/scripts/webBuild'
import { startServer } from '@/server'
import { type Measurement, median } from './measurement'
import { onPage } from './onPage'
import { type Walk, walkField, walkHub } from './seasonWalks'
import { type Waited, waitAfterStart, waitUntil } from './waitUntil'

const RUNS = 3

/** What people wait for at a facility with ten years behind it, also when the ids of its things are in no order. */
export async function measureSeason(): Promise<Measurement[]> {
  const [ordered, scattered] = [await measureFacility('large'), await measureFacility('scattered')]
  // Matched by position: both facilities have to yield the same measurements in the same order.
  return ordered.map((measurement, index) => ({ ...measurement, scattered: scattered[index]?.figure }))
}

async function measureFacility(seed: 'large' | 'scattered'): Promise<Measurement[]> {
  const server = await startServer({ appFolder: await buildWeb(), port: 0, seed })._unwrapOrThrow()
  const atHub = await onPage(server.address, measureHub)
  const inField = await onPage(server.address, measureField)
  await server.stop()
  return [...atHub, ...inField]
}

export async function measureHub(page: Page): Promise<Measurement[]> {
  page.setDefaultTimeout(240_000)
  await openAtFacility(page)
  // Starts before the sign-in, because the synchronisation that follows it is what should show the
  // peak.
  const memory = await watchMemory(page)
  const first = await waitUntil(
    page,
    'Need to be checked in',
    () => signIn(page, 'supervisor'),
    'input, with the server',
  )
  // Ended before the walks, so that their lists do not count towards the peak.
  const most = memory.end()
  const lists = await repeat(page, walkHub)
  return [
    { name: 'first synchronisation, with 100,000 entities', figure: first.ms, unit: 'ms', blockMs: first.blockMs },
    { name: 'the most memory that it took', figure: most, unit: 'MB' },
    ...lists,
    { name: 'memory after all of these', figure: await memory.kept(), unit: 'MB' },
  ]
}

export async function measureField(page: Page): Promise<Measurement[]> {
  page.setDefaultTimeout(240_000)
  await arriveAtFacility(page, 'agent')
  return repeat(page, walkField)
}

async function repeat(page: Page, walk: Walk): Promise<Measurement[]> {
  // A map keeps the order of insertion, so the figures come out in the order of the walk.
  const times = new Map<string, Waited[]>()
  for (let run = 0; run < RUNS; run++)
    await walk(page, run, async (name, text, act, pauseMs = 0) => {
      const { ms, blockMs } = await (act ? waitUntil(page, text, act) : waitAfterStart(page, text))
      // 290 ms with a pause of 200 ms count as 90 ms.
      const waited = { ms: ms - pauseMs, blockMs }
      times.set(name, [...(times.get(name) ?? []), waited])
    })
  // Names that begin with "search" or "command" have to stay within 100 ms, the others within 200
  // ms, so renaming a step can change its goal. The two medians are taken separately and may stem
  // from different runs.
  return [...times].map(([name, waited]) => ({
    name,
    figure: median(waited.map(({ ms }) => ms)),
    unit: 'ms',
    blockMs: median(waited.map(({ blockMs }) => blockMs)),
    goal: /^(search|command)/.test(name) ? 100 : 200,
  }))
}

/** Of the page's own objects, without those of the database's worker. */
async function watchMemory(page: Page) {
  const devTools = await page.context().newCDPSession(page)
  await devTools.send('Performance.enable')
  const read = async () => {
    const { metrics } = await devTools.send('Performance.getMetrics')
    return (metrics.find(({ name }) => name === 'JSHeapUsedSize')?.value ?? Number.NaN) / 1e6
  }
  let most = 0
  // Sampled ten times a second; a peak between two samples goes unseen.
  const timer = setInterval(async () => {
    most = Math.max(most, await read())
  }, 100)
  return {
    end() {
      clearInterval(timer)
      return most
    },
    async kept() {
      // Garbage goes first, so that only what the page still holds is counted.
      await devTools.send('HeapProfiler.collectGarbage')
      return read()
    },
  }
}
