/*
 * Checks what survives when the application is reloaded, the access token runs out or the server
 * ends the session. The journeys combine three means: the page's clock is moved, the browser is
 * taken offline, and `server.control` expires tokens or makes chosen paths fail. Expiring only
 * tokens leaves a session that can be renewed, while `sessions: true` ends it for good. Recorded
 * work is then checked against the events that reached the server.
 */
import type { Page } from 'playwright-core'
import { clientOf } from '@/server/testing/Client'
import { arriveAtFacility, button, findEmptyBarrels, openPickup, scan } from '../field/pickup'
import { planTrip } from '../field/trip'
import { atFarmer, goToField, visitFarmer } from '../field/visit'
import { journey as anyJourney, expect } from '../harness'
import { greeting, openSettings, signIn, signInForm } from './signIn'

/**
 * Service workers are allowed here because the application must be able to load again without a
 * network.
 */
const journey = anyJourney.extend('serviceWorkers', 'allow')

const HOUR = 3_600_000
const sessionHasEnded = (page: Page) => page.getByText('Your session has ended.')
const failure = (page: Page) => page.getByRole('alertdialog', { name: 'Could not restore your session' })

/** Signs in, and comes back when the access token has run out. */
async function comeBackLater(page: Page, person?: string) {
  // Waits for the greeting before the clock moves, so that the session exists by then. Only the
  // page's time jumps by an hour. The server's doesn't, which is why some journeys expire the
  // tokens there as well.
  await page.goto('/')
  await signIn(page, person)
  await page.getByRole('heading', { name: 'Hello' }).waitFor()
  await page.clock.setSystemTime(Date.now() + HOUR)
}

journey('a session comes back without a network', async ({ page }) => {
  await comeBackLater(page)
  // Resolves once a worker is active. Without one, the reload below would have nothing to load the
  // application from.
  await page.evaluate(() => navigator.serviceWorker.ready)
  await page.context().setOffline(true)
  await page.reload()
  await greeting(page, 'Samuel').waitFor()
  await page.getByRole('button', { name: 'At the Facility' }).tap()
  // The session is restored, and only the facility's screen asks for the network.
  await page.getByText('No internet connection').waitFor()
})

journey('a clock that is hours ahead does not keep the driver out of the field', async ({ page }) => {
  await page.context().grantPermissions(['geolocation'])
  await page.context().setGeolocation({ longitude: 11.5, latitude: 3.5 })
  await page.goto('/')
  await signIn(page)
  await page.getByRole('button', { name: 'At the Facility' }).tap()
  await page.getByText('Barrels in my car').waitFor()
  // The first synchronization has to be over before the clock jumps, or the reload would cut it
  // off.
  await page.getByRole('dialog', { name: 'Synchronizing' }).waitFor({ state: 'detached' })

  await page.clock.setSystemTime(Date.now() + 10 * HOUR)
  await page.reload()
  // The age must be given in seconds, although the clock went ten hours ahead after the first
  // synchronization.
  await page.getByText(/^Last synchronization: \d+ seconds? ago$/).waitFor()
  // `count` doesn't wait, so it is asked only after the line above has appeared.
  expect(await page.getByText('Data Synchronization Required').count()).toBe(0)
})

journey('a driver on the road goes on with old data after a restart and a wrong step back', async ({ page }) => {
  await goToField(page)
  await page.clock.setSystemTime(Date.now() + 9 * HOUR)
  await page.reload()
  // Nine hours on the road make the data old enough for the warning, yet the field must still
  // open.
  await page.getByText('Data Synchronization Required').waitFor()
  await button(page, 'In the Field').tap()
  await button(page, 'Visit Farmer').waitFor()
  // The wrong step back: the driver leaves the field by mistake and must be let in again.
  await button(page, 'Leave').tap()
  await button(page, 'In the Field').tap()
  await button(page, 'Visit Farmer').waitFor()
})

journey('a failing server keeps nobody from their work, and renews the token later', async ({ page, server }) => {
  await comeBackLater(page)
  server.control.expireTokens()
  // The renewal fails three times and then works, so the session has to outlast the failures and
  // try again later.
  server.control.troubles.add({ path: 'refresh-token', status: 503, times: 3 })
  await page.reload()
  await greeting(page, 'Samuel').waitFor()
  // Listening starts before the tap, so a quick answer can't be missed. Only a successful
  // synchronization counts, which needs a renewed token.
  const synchronised = page.waitForResponse(answer => answer.url().endsWith('/sync') && answer.ok())
  await page.getByRole('button', { name: 'At the Facility' }).tap()
  await synchronised
})

journey('a session whose profile never came waits for the server, even after a cancel', async ({ page, server }) => {
  // Enough failures to keep the profile from arriving at any time before the reload.
  server.control.troubles.add({ path: 'users/me', status: 503, times: 100 })
  await comeBackLater(page)
  server.control.troubles.add({ path: 'refresh-token', status: 503, times: 3 })
  await page.reload()
  await failure(page).waitFor()
  // Cancel leads to the form but must not throw the session away, as going back below has to find
  // it again.
  await page.getByRole('button', { name: 'Cancel' }).tap()
  await signInForm(page).waitFor()

  // Not before: the application asks for the profile again and again while it is open.
  server.control.troubles.clear()
  // Clearing removed the earlier trouble too, so the failing renewal is set up anew for the second
  // attempt.
  server.control.troubles.add({ path: 'refresh-token', status: 503, times: 3 })
  await page.goBack()
  await failure(page).waitFor()
  await page.getByRole('button', { name: 'Retry' }).tap()
  await greeting(page, 'Samuel').waitFor()
})

journey('nothing of the first person is left for the second', async ({ page, server }) => {
  await comeBackLater(page)
  // A refused profile, unlike an unreachable one in the journey before, still leads to the same
  // dialog.
  server.control.troubles.add({ path: 'users/me', status: 403 })
  await page.reload()
  await failure(page).waitFor()
  await page.getByRole('button', { name: 'Cancel' }).tap()

  // Their profile doesn't load either, so nothing would cover what the first one left.
  server.control.troubles.add({ path: 'users/me', status: 503, times: 100 })
  await signIn(page, 'second-driver')
  // The greeting carries no name, because the second person's profile hasn't loaded. A name here
  // would be the first person's.
  await page.getByRole('heading', { name: 'Hello!' }).waitFor()
  await page.context().setOffline(true)
  await page.reload()
  // Offline and without a stored profile the restore must fail. If it succeeded, it would be with
  // something the first person left behind.
  await failure(page).waitFor()

  server.control.troubles.clear()
  await page.context().setOffline(false)
  await page.getByRole('button', { name: 'Retry' }).tap()
  await greeting(page, 'Martin').waitFor()
})

journey('a session that the server has ended is gone', async ({ page, server }) => {
  await comeBackLater(page)
  server.control.expireTokens({ sessions: true })
  await page.reload()
  await signInForm(page).waitFor()
  await sessionHasEnded(page).waitFor()
  // Nothing at all may stay in the local storage, not even settings.
  expect(await page.evaluate(() => Object.keys(localStorage))).toEqual([])
})

journey('what was recorded is sent, though the session ended meanwhile', async ({ page, server }) => {
  const { emptyInCar } = await planTrip(server)
  await goToField(page, 'agent')
  // The delivery is recorded offline, so it is still waiting on the device when the session ends.
  await page.context().setOffline(true)
  await visitFarmer(page, 'Victor Noah')
  await button(page, 'Deliver Barrels').tap()
  await scan(page, emptyInCar[0])
  await button(page, 'Confirm Delivery').tap()
  await atFarmer(page).waitFor()

  server.control.expireTokens({ sessions: true })
  await page.context().setOffline(false)
  await button(page, 'Leave Farmer').tap()
  // The second button of the same name confirms the question that the first one raised.
  await button(page, 'Leave Farmer').last().tap()
  await button(page, 'Leave').tap()
  await button(page, 'At the Facility').tap()
  // The end is noticed only here, when the application turns to the server again.
  await sessionHasEnded(page).waitFor()
  // A wrong password must neither remove the notice nor lose the recorded delivery.
  await signIn(page, 'agent', 'cacao-demo')
  await page.getByText('Invalid email or password').waitFor()
  expect(await sessionHasEnded(page).isVisible()).toBe(true)
  await signIn(page, 'agent')
  await button(page, 'At the Facility').tap()
  // Sending happens in the background after the sign-in, hence the polling. The exact list also
  // shows that the delivery arrived once and not twice.
  await expect.poll(() => server.control.events().map(({ which }) => which)).toEqual(['BarrelHandedToFarmer'])
})

journey('what the end of a session met half-way is there for the one who did it', async ({ page, server }) => {
  const [first, second] = await findEmptyBarrels(server, 2)
  await arriveAtFacility(page)
  await openPickup(page)
  await scan(page, first, second)
  server.control.expireTokens({ sessions: true })
  // The confirmation is what runs into the ended session, so the pickup of both barrels is left
  // half-way.
  await button(page, 'Confirm Pickup').tap()
  await sessionHasEnded(page).waitFor()

  // A colleague has nothing to do with it.
  await signIn(page, 'second-driver')
  const synchronised = page.waitForResponse(answer => answer.url().endsWith('/sync') && answer.ok())
  await button(page, 'At the Facility').tap()
  await synchronised
  // Checked after a complete synchronization. Before it, an empty list would prove nothing.
  expect(server.control.events()).toEqual([])
  server.control.expireTokens({ sessions: true })
  await button(page, 'Pick Up Barrels').tap()
  await sessionHasEnded(page).waitFor()

  await signIn(page)
  await button(page, 'At the Facility').tap()
  // A client signed in as the same driver supplies the user id that the events must carry.
  const { session } = await clientOf(server, 'driver')
  const pickedUp = [first, second].map(({ id }) => [id, session.user.userId])
  const recorded = () => server.control.events().map(({ metadata }) => [metadata.entityId, metadata.initiatedBy])
  // Both barrels must be recorded under the driver's id, in whatever order, and not under the
  // colleague's.
  await expect.poll(recorded).toEqual(expect.arrayContaining(pickedUp))
})

journey('a logout needs the server, a reset does not', async ({ page }) => {
  await page.goto('/')
  await signIn(page)
  await openSettings(page)
  await page.evaluate(() => navigator.serviceWorker.ready)
  await page.context().setOffline(true)
  await page.getByRole('button', { name: 'Log Out' }).tap()
  await page.getByRole('button', { name: 'Log out', exact: true }).tap()
  await page.getByText('No internet connection').waitFor()
  // The dialog is still open after the failed logout and has to go before the menu can be reached.
  await page.getByRole('button', { name: 'Cancel' }).tap()

  await page.getByRole('button', { name: 'More' }).tap()
  await page.getByRole('menuitem', { name: 'Reset And Log Out' }).tap()
  await page.getByRole('button', { name: 'Yes' }).tap()
  await signInForm(page).waitFor()
})
