import type { Page } from 'playwright-core'
import type { FarmHarvest } from '@/domain'
import type { RunningServer } from '@/server'
import { barrelsOf, type KnownBarrel } from '../field/barrels'
import { button, noOverlay } from '../field/pickup'
import { entitiesOf } from '../harness/entitiesOf'
import { openAtFacility, signIn } from '../shell/signIn'

type KnownHarvest = Pick<
  FarmHarvest,
  'id' | 'status' | 'grade' | 'note' | 'qualityControlStatus' | 'escalationTypes' | 'escalationReason'
>
type BarrelInHarvest = KnownBarrel & { farmHarvestId?: string }

/** The harvests as the server has them now, each with its barrels. */
export async function harvestsOf(server: RunningServer) {
  const barrels: BarrelInHarvest[] = await barrelsOf(server)
  return (await entitiesOf<KnownHarvest>(server, 'FarmHarvest')).map(harvest => ({
    ...harvest,
    barrels: barrels.filter(({ farmHarvestId }) => farmHarvestId === harvest.id),
  }))
}

/** Signs in at the hub and opens what waits there, by its card on the home. */
export async function openHubWork(page: Page, person: string, card: RegExp) {
  await openAtFacility(page)
  await signIn(page, person)
  await openCard(page, card)
}

export async function openCard(page: Page, card: RegExp) {
  await page.getByRole('button', { name: card }).tap()
  await button(page, 'Back').last().waitFor()
  await noOverlay(page)
}
