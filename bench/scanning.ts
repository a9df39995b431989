import type { Page } from 'playwright-core'
import { BarrelId, CDateTime, ENTITY_CREATED_EVENT, EntityEvent, serializer } from '@/domain'
import { arriveAtFacility, openPickup } from '@/e2e/field/pickup'
import { newHandset, openBrowser } from '@/e2e/harness/handset'
import { findChromium } from '@/scripts/chromium'
import { buildWeb } from '@/scripts/webBuild'
import { type RunningServer, startServer } from '@/server'
import { clientOf } from '@/server/testing/Client'
import { type Measurement, median } from './measurement'

const STORED = 20_000
const SCANNED = 200

/** From the tap of a tag to the barrel on the panel, on a handset that knows many. */
export async function measureScanning(): Promise<Measurement[]> {
  const server = await startServer({ appFolder: await buildWeb(), port: 0, seed: 'staff' })._unwrapOrThrow()
  const labels = await registerBarrels(server, STORED)
  const browser = await openBrowser(await findChromium())
  const handset = await newHandset(browser, { baseURL: server.address, serviceWorkers: 'block' })
  const page = await handset.newPage()
  await arriveAtFacility(page)
  await openPickup(page)

  const times: number[] = []
  for (const label of labels.slice(0, SCANNED)) times.push(await timeOfScan(page, label))
  await browser.close()
  await server.stop()
  return [
    { name: 'a tag read until its barrel shows, 10 listed', figure: median(times.slice(0, 20)), unit: 'ms' },
    { name: 'a tag read until its barrel shows, 200 listed', figure: median(times.slice(-20)), unit: 'ms' },
  ]
}

/** Gives their label numbers. */
export async function registerBarrels(server: RunningServer, count: number): Promise<string[]> {
  const { client, handset, facilityPath } = await clientOf(server, 'both')
  const { userId, tenantId, facilityId } = handset.user
  const labels = Array.from({ length: count }, (_, i) => String(i + 1).padStart(6, '0'))
  const events = labels.map(labelNumber => {
    const payload = { barrelType: 'standard', labelNumber, isRfidTagReady: true }
    const barrel = { entityType: 'Barrel', entityId: BarrelId.generate(), tenantId, facilityId }
    const when = { occurredAt: CDateTime.now(), initiatedBy: userId }
    const event = EntityEvent.assemble('BarrelRegistered', payload, { kind: ENTITY_CREATED_EVENT, ...barrel, ...when })
    return [serializer.serialize(event), 0]
  })
  const { body } = await client.post(`${facilityPath}/sync`, { seq: 0, events })
  if (body.conflicts.length > 0) throw new Error('The server refused a barrel')
  return labels
}

/** Without the server's answer to the lock request, which depends on the line. */
function timeOfScan(page: Page, label: string): Promise<number> {
  return page.evaluate(async label => {
    const [tag] = await handset.nfc.findTags('Barrel', label, 1)
    if (!tag) throw new Error(`There is no barrel ${label}`)
    performance.clearResourceTimings()
    const startedAt = performance.now()
    const isShown = () =>
      [...document.querySelectorAll('[role=status]')].some(panel => panel.textContent?.includes(label))
    const shown = new Promise<number>(resolve => {
      const observer = new MutationObserver(() => {
        if (!isShown()) return
        observer.disconnect()
        requestAnimationFrame(() => resolve(performance.now() - startedAt))
      })
      observer.observe(document.body, { subtree: true, childList: true, characterData: true })
    })
    await handset.nfc.tap(tag)
    const time = await shown
    const answers = performance.getEntriesByType('resource').filter(({ name }) => name.includes('/locks/'))
    return time - answers.reduce((sum, { duration }) => sum + duration, 0)
  }, label)
}
