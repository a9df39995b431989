/*
 * Two journeys of an operator who writes tags. One follows a single tag from blank to a driver's
 * pickup, and the other goes through a wrong tag, an interrupted writing and a detour to another
 * screen before the writing succeeds. Both check what hold returns as well as what the page shows,
 * since a tag can be taken by the application and still be refused.
 */
import { barrelsOf, canBePickedUp, type KnownBarrel } from '../field/barrels'
import { arriveAtFacility, button, noOverlay, openPickup, panel } from '../field/pickup'
import { expect, journey } from '../harness'
import { pullMenu } from '../harness/drawFinger'
import { openSettings, signInForm } from '../shell/signIn'
import { dialog, findBlankTag, finishWriting, hold, openTags, registerBarrel, row, writeTag } from './tags'

journey('a new barrel gets a tag, and a driver picks it up with that very tag', async ({ page }) => {
  await openTags(page, 'operator', 'Barrels')
  await registerBarrel(page, '4711')
  await page.getByText('Barrel 004711').waitFor()
  await noOverlay(page)
  const tag = await findBlankTag(page)
  await writeTag(page, tag)
  await finishWriting(page)
  // The tag just written must no longer be offered as blank.
  expect(await findBlankTag(page)).not.toEqual(tag)

  await button(page, 'Back').tap()
  await button(page, 'Back').tap()
  await openSettings(page)
  await button(page, 'Log Out').tap()
  await button(page, 'Log out').tap()
  await signInForm(page).waitFor()
  await arriveAtFacility(page)
  await openPickup(page)
  // The tag object kept from the operator's part is held again, so the label in the panel proves
  // that the writing tied it to barrel 4711.
  expect(await hold(page, tag)).toBe('taken')
  await panel(page).filter({ hasText: '004711' }).waitFor()
})

journey(
  'a tag is written only when it is the right one, and only while the screen asks for it',
  async ({ page, server }) => {
    const [barrel, neighbour] = (await barrelsOf(server)).filter(canBePickedUp) as [KnownBarrel, KnownBarrel]
    await openTags(page, 'operator', 'Barrels')
    await page.getByRole('textbox', { name: 'Label Number' }).fill(barrel.labelNumber)
    await row(page, barrel.labelNumber).tap()
    await button(page, 'Write Tag').tap()
    await noOverlay(page)
    const tag = await findBlankTag(page)
    // The function runs in the browser and cannot see this journey's variables, so the id is
    // handed over as an argument.
    const neighboursTag = await page.evaluate(
      barrelId => handset.nfc.tagOf({ type: 'B', payload: { barrelId } }),
      neighbour.id,
    )

    await hold(page, tag)
    await button(page, 'Yes').tap()
    // The blank tag was checked, but another one is held for the writing. It is read, hence
    // "taken", and then refused.
    expect(await hold(page, neighboursTag)).toBe('taken')
    await dialog(page, 'Something went wrong').getByText('Could not write the NFC tag').waitFor()
    await button(page, 'Close').tap()

    // It leaves half way, and is blank then.
    await writeTag(page, { ...tag, isTakenAway: 'whileWriting' })
    await dialog(page, 'Something went wrong').getByText('Could not write the NFC tag').waitFor()
    await button(page, 'Close').tap()
    // The interrupted tag goes through the check again and is reported as empty. After "Yes" the
    // screen waits for the tag, and the journey leaves it waiting on purpose.
    await hold(page, tag)
    await dialog(page, 'NFC tag is empty. Proceed to writing?').waitFor()
    await button(page, 'Yes').tap()

    // Sooner it would count as the second half of the tap.
    await page.waitForTimeout(300)
    await pullMenu(page)
    await button(page, 'Inspect NFC').tap()
    await noOverlay(page)
    // With the inspection on top, the same tag that was refused before just shows its barrel.
    expect(await hold(page, neighboursTag)).toBe('taken')
    await page.getByRole('dialog', { name: 'Barrel Information' }).getByText(neighbour.labelNumber).waitFor()
    await button(page, 'Close').tap()
    await button(page, 'Back').tap()
    await noOverlay(page)
    // Back on the writing screen the earlier "Yes" still holds, so a single hold writes without
    // another check.
    expect(await hold(page, tag)).toBe('written')
    await finishWriting(page)
  },
)
