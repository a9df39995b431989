import type { Page } from 'playwright-core'
import type { JuteBag, JuteBagsStorage, Shipment } from '@/domain'
import type { RunningServer } from '@/server'
import { entitiesOf } from '../harness/entitiesOf'
import { openAtFacility, signIn } from '../shell/signIn'

export const button = (page: Page, name: string | RegExp) => page.getByRole('button', { name, exact: true })
export const sheet = (page: Page, name: string) => page.getByRole('dialog', { name })
/** A jute bag in a list, with the breaks that long numbers may take. */
export const row = (page: Page, labelNumber: string) =>
  page.getByRole('button').filter({ hasText: labelNumber.replaceAll('-', '-\u200b') })

/** Signs in at the hub, and turns to a tab of its home. */
export async function openTab(page: Page, person: string, tab: 'Storage' | 'Shipment') {
  await openAtFacility(page)
  await signIn(page, person)
  await page.getByRole('tab', { name: tab }).tap()
}

/** Holds a printed code before the camera. */
export async function scanCode(page: Page, kind: 'Bag' | 'Storage', label: string) {
  await button(page, 'Scan QR code').tap()
  const taken = await page.evaluate(
    async ([kind, label]) => {
      const [code] = await handset.codes.findCodes(kind, label)
      return handset.codes.showCode(code?.text ?? '')
    },
    [kind, label] as const,
  )
  if (taken !== 'taken') throw new Error(`The camera did not read the code of ${label}: ${taken}`)
}

export const juteBagsOf = (server: RunningServer) => entitiesOf<JuteBag>(server, 'JuteBag')
export const shipmentsOf = (server: RunningServer) => entitiesOf<Shipment>(server, 'Shipment')

const ORDINARY_BAG_IN_GRAMS = 49_000

/** A cocoon that takes no further bag, and the bags in it. */
export async function findFullCocoon(server: RunningServer) {
  const [storages, juteBags] = [await entitiesOf<JuteBagsStorage>(server, 'JuteBagsStorage'), await juteBagsOf(server)]
  const contentsOf = ({ id }: JuteBagsStorage) => juteBags.filter(({ storageId }) => storageId === id)
  const weigh = (bags: JuteBag[]) => bags.reduce((total, { totalWeightInGrams = 0 }) => total + totalWeightInGrams, 0)
  const isFull = (storage: JuteBagsStorage) =>
    weigh(contentsOf(storage)) + ORDINARY_BAG_IN_GRAMS >= (storage.capacityLimitInGrams ?? Number.POSITIVE_INFINITY)
  const full = storages.find(storage => storage.isAvailable && isFull(storage))
  if (!full) throw new Error('Every cocoon has room')
  return { id: full.id, labelNumber: full.labelNumber, juteBags: contentsOf(full) }
}
