/*
 * Two journeys put barrels' tags through damage, repair and reset on the supervisor's screens,
 * then compare what the server holds. Both choose their barrels from the server's own entities,
 * act through the page, and read the entities again at the end. The first meets failing answers
 * from the server, while the second does its work with the handset's network off and turns it on
 * only before the last check.
 */
import { type Barrel, type FarmHarvest, groupBy } from '@/domain'
import { barrelsOf, canBePickedUp, type KnownBarrel, tap } from '../field/barrels'
import { button, noOverlay } from '../field/pickup'
import { expect, journey } from '../harness'
import { entitiesOf } from '../harness/entitiesOf'
import { dialog, findBlankTag, finishWriting, openMenu, openTags, registerBarrel, row, writeTag } from './tags'

journey('tags that are reported as damaged stay so, and one gets a new tag', async ({ page, server }) => {
  // The cast claims that at least two barrels qualify. With fewer, the journey breaks at the first
  // use of a missing one's label.
  const [first, second] = (await barrelsOf(server)).filter(canBePickedUp) as [KnownBarrel, KnownBarrel]
  await openTags(page, 'supervisor', 'Barrels')
  await registerBarrel(page, first.labelNumber)
  await dialog(page, 'Something went wrong')
    .getByText('A barrel with this label number is already registered.')
    .waitFor()
  await button(page, 'Close').tap()

  // Leaves the barrel's label number in the search field, and returns without waiting for the
  // outcome, so each caller checks what follows.
  const markDamaged = async ({ labelNumber }: KnownBarrel) => {
    await page.getByRole('textbox', { name: 'Label Number' }).fill(labelNumber)
    await row(page, labelNumber).tap()
    await button(page, 'Mark as Damaged').tap()
    await page.getByRole('dialog', { name: `Mark Barrel ${labelNumber} NFC tag as damaged?` }).waitFor()
    await button(page, 'Yes').tap()
  }
  await markDamaged(first)
  await row(page, first.labelNumber).filter({ hasText: 'Damaged' }).waitFor()
  await noOverlay(page)
  // Added only once the first report has settled, so that the failures meet the second one and
  // bring up the Retry button.
  server.control.troubles.add({ path: '/sync', status: 503, times: 4 })
  await markDamaged(second)
  await button(page, 'Retry').tap()
  await noOverlay(page)

  // The field still holds the second barrel's label number, which would keep the first one out of
  // the list.
  await page.getByRole('textbox', { name: 'Label Number' }).fill('')
  await page.getByRole('radio', { name: 'Damaged' }).tap()
  await row(page, second.labelNumber).waitFor()
  await row(page, first.labelNumber).tap()
  await button(page, 'Write Tag').tap()
  await noOverlay(page)
  await writeTag(page, await findBlankTag(page))
  await finishWriting(page)
  // The list still shows damaged tags alone, so the row's disappearance is the sign that the new
  // tag counts.
  await row(page, first.labelNumber).waitFor({ state: 'detached' })
  const statuses = new Map((await barrelsOf(server)).map(({ id, rfidTagStatus }) => [id, rfidTagStatus]))
  // What the screen calls "Damaged" is "Failed" on the server. The second barrel got no new tag,
  // so it has to keep that status.
  expect([first, second].map(({ id }) => statuses.get(id))).toEqual(['OK', 'Failed'])
})

/** Three barrels at the hub with the cocoa of one harvest. */
const findSharedHarvest = async (server: Parameters<typeof entitiesOf>[0]) => {
  const barrels = await entitiesOf<Barrel>(server, 'Barrel')
  const atHub = barrels.filter(({ location, harvest }) => location.type === 'facility' && harvest)
  // Barrels without a harvest id share one group, which the check for a truthy id below passes
  // over.
  const groups = groupBy(atHub, ({ farmHarvestId }) => farmHarvestId)
  const shared = [...groups].find(([id, { length }]) => id && length === 3)
  if (!shared) throw new Error('No harvest at the hub fills three barrels')
  // Each entry is a pair of id and barrels, and the length check above makes the cast to three
  // hold.
  return shared[1] as [Barrel, Barrel, Barrel]
}

journey(
  'without a network a barrel is registered, tagged, reported and reset, and all of it arrives',
  async ({ page, server }) => {
    const [barrel, ...others] = await findSharedHarvest(server)
    const reported = (await barrelsOf(server)).find(canBePickedUp) as KnownBarrel
    await openTags(page, 'supervisor', 'Barrels')
    // Signing in and opening the list come before this. From here on the screens have to manage
    // with what the handset holds.
    await page.evaluate(() => handset.network.turnOff())

    // The label is typed as 4712 but shown and stored with six digits, so the server is asked for
    // 004712 later.
    await registerBarrel(page, '4712')
    await page.getByText('Barrel 004712').waitFor()
    await writeTag(page, await findBlankTag(page))
    await finishWriting(page)
    await page.getByRole('textbox', { name: 'Label Number' }).fill(reported.labelNumber)
    await row(page, reported.labelNumber).tap()
    await button(page, 'Mark as Damaged').tap()
    await button(page, 'Yes').tap()
    await row(page, reported.labelNumber).filter({ hasText: 'Damaged' }).waitFor()

    await button(page, 'Back').tap()
    await button(page, 'Back').tap()
    // The home asks for news, and there is no network.
    await button(page, 'Cancel').tap()
    await openMenu(page, 'Inspect NFC')
    await tap(page, barrel)
    await button(page, 'Reset Barrel').tap()
    await page.getByRole('dialog', { name: 'Harvest in this barrel will be rejected! Reset the barrel?' }).waitFor()
    await button(page, 'Yes').tap()
    // The same tag is read a second time to see that the reset already shows on the handset,
    // before the server can know of it.
    await tap(page, barrel)
    await page.getByText('Empty, Available').waitFor()
    await button(page, 'Close').tap()

    await page.evaluate(() => handset.network.turnOn())
    await button(page, 'Back').tap()
    await openMenu(page, 'Inspect NFC')
    // Read only after openMenu has waited for the overlays to go, with the network back on.
    const known = await entitiesOf<Barrel>(server, 'Barrel')
    const find = (labelNumber: string) => known.find(barrel => barrel.labelNumber === labelNumber)
    expect(find('004712')).toMatchObject({ rfidTagStatus: 'OK', contentsStatus: 'empty' })
    expect(find(reported.labelNumber)).toMatchObject({ rfidTagStatus: 'Failed' })
    expect(find(barrel.labelNumber)).toMatchObject({ locationStatus: 'available', contentsStatus: 'empty' })
    // Resetting one of the three barrels must leave the other two with the harvest they shared.
    for (const { labelNumber, farmHarvestId } of others) expect(find(labelNumber)).toMatchObject({ farmHarvestId })
    const harvests = await entitiesOf<FarmHarvest>(server, 'FarmHarvest')
    // The rejected part is a harvest of its own that names the shared one as its base. The shared
    // harvest is excluded by id, in case it names itself.
    const splitOff = harvests.filter(
      ({ id, baseFarmHarvestId }) => id !== barrel.farmHarvestId && baseFarmHarvestId === barrel.farmHarvestId,
    )
    expect(splitOff).toMatchObject([{ status: 'rejected', rejectionReason: 'Barrel reset' }])
  },
)
