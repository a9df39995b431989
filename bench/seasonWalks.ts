/*
 * Walks through the screens of a hub worker and of a field worker and has the wait at each step
 * measured. The walks only tap, type and name the text that ends a step; the measure function
 * passed in does the timing. Steps build on each other, since each starts on the screen that the
 * one before left open. Where a walk needs the home screen again, it reloads the page. The run's
 * number picks other bags and barrels each time.
 */
import type { Page } from 'playwright-core'
import { button, noOverlay, openPickup, picker } from '@/e2e/field/pickup'

/**
 * Notes how long it takes after the action until the text shows, less what is a pause on purpose; without an action, after
 * the start of the application.
 */
type Measure = (name: string, text: string, act?: () => Promise<unknown>, pauseMs?: number) => Promise<void>
/** These searches begin only when nobody has typed for so long. */
const TYPING_PAUSE_MS = 200

/** Looks at everything once. */
export type Walk = (page: Page, run: number, measure: Measure) => Promise<void>

export const walkHub: Walk = async (page, run, measure) => {
  const turnTo = (tab: string) => page.getByRole('tab', { name: tab }).tap()
  // The last match is taken, because a screen further back in the document may hold a control of
  // the same name.
  const choose = (name: string) => page.getByRole('radio', { name, exact: true }).last().tap()
  const type = (field: string, text: string) => page.getByRole('textbox', { name: field }).last().fill(text)
  // Back to the home screen, and not before the overlay is gone, which could otherwise catch the
  // next tap.
  const restart = async () => {
    await page.reload()
    await page.getByRole('button', { name: /Need to be checked in/ }).waitFor()
    await noOverlay(page)
  }

  // No action here: the time counts from the start of the application.
  await measure("the hub's home", 'Need to be checked in')
  await noOverlay(page)
  await measure('barrels off site', 'At a Farmer', () => choose('Off Site'))
  await noOverlay(page)
  await measure('batches in progress', 'Drying', () => turnTo('Batches'))
  await noOverlay(page)
  await measure('finished batches', 'Bagged', () => choose('Finished'))
  await measure('storages', ' filled', () => turnTo('Storage'))
  await noOverlay(page)
  await measure('jute bags', '240317', () => choose('Jute Bags'))
  // Runs 0, 1 and 2 look for 312000, 312001 and 312002.
  const juteBag = `${312_000 + run}`
  // No pause is passed for this field, so the whole time counts.
  await measure('search: a jute bag', juteBag, () => type('Number', juteBag))
  await measure('shipments in progress', 'second lorry', () => turnTo('Shipment'))
  await noOverlay(page)
  await measure('finished shipments', 'Kribi', () => choose('Finished'))
  // Back from the finished shipments, because the lorry opened next is listed among those in
  // progress.
  await choose('In Progress')
  await measure('a shipment', '40 Jute Bags', () => page.getByRole('button', { name: /second lorry/ }).tap())
  await noOverlay(page)
  await measure('jute bags that may join it', '24032', () => button(page, 'Add Jute Bag').tap())

  await restart()
  await button(page, 'Menu').tap()
  await measure('farmers', 'Agnès', () => button(page, 'Farmers').tap())

  await restart()
  await button(page, 'Menu').tap()
  await button(page, 'Manage NFC tags').tap()
  await noOverlay(page)
  await measure('barrel tags', '000001', () => button(page, 'Barrels').tap())
  await noOverlay(page)
  // Six digits with the leading zero: run 1 gives 012001.
  const barrel = `0${12_000 + run}`
  await measure('search: a barrel tag', barrel, () => type('Label Number', barrel), TYPING_PAUSE_MS)
  // The next steps change the barrel for good, which is another reason for a different one in each
  // run.
  await page.getByRole('button', { name: barrel }).tap()
  await button(page, 'Mark as Damaged').tap()
  await measure('command: a tag is damaged', `Damaged`, () => button(page, 'Yes').tap())
  await noOverlay(page)
}

export const walkField: Walk = async (page, run, measure) => {
  const restart = async () => {
    await page.reload()
    await button(page, 'At the Facility').waitFor()
  }
  // A later run begins where the last one ended, so the walk first returns to the choice between
  // facility and field.
  await restart()
  await button(page, 'At the Facility').tap()
  await openPickup(page)
  await measure('barrels to pick by hand', '00005', () =>
    page.getByRole('button', { name: /empty barrels at the facility/ }).tap(),
  )
  // The label may be typed in part: run 0 types 30 and waits for 001030, then types 015010 in
  // full.
  const typeLabel = (label: string) => picker(page).getByRole('textbox', { name: 'Label Number' }).fill(label)
  // Hundreds of labels hold these two digits.
  await measure('search: two digits of a barrel', `0010${30 + run}`, () => typeLabel(`${30 + run}`), TYPING_PAUSE_MS)
  await measure('search: a barrel', `0150${10 + run}`, () => typeLabel(`0150${10 + run}`), TYPING_PAUSE_MS)

  await restart()
  await button(page, 'In the Field').tap()
  await measure('farmers to visit', 'Agnès', () => button(page, 'Visit Farmer').tap())
  await button(page, 'Search by name').tap()
  const farmer = 'Victor Okala Noah'
  const field = page.getByRole('textbox', { name: 'Search by name' })
  await measure('search: a farmer', farmer, () => field.fill(farmer), TYPING_PAUSE_MS)
  await button(page, farmer).tap()
  await measure('a farmer', 'Barrels at farmer', () => button(page, 'Confirm Farmer').tap())
  // Ends the visit, so that the next run does not start with a farmer still open.
  await button(page, 'Leave Farmer').tap()
  await button(page, 'Leave').tap()
}
