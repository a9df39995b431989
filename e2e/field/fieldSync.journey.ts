/*
 * Lets a synchronisation in the field fail twice in different ways, and checks that retrying
 * brings news from another handset.
 */
import { journey } from '../harness'
import { carOf } from './barrels'
import { button } from './pickup'
import { goToField, synchronizeInField } from './visit'

journey('a driver synchronises in the field as soon as the line is good enough', async ({ page, server }) => {
  await goToField(page)
  await page.getByRole('button', { name: /^7\s*Barrels in my car/ }).waitFor()
  // On another handset the driver has brought a barrel back.
  const empty = (await carOf(server, 'driver')).find(({ contentsStatus }) => contentsStatus === 'empty')
  const returned = { entityId: empty?.id ?? '', which: 'BarrelDeliveredToFacility' }
  await server.control.change({ email: 'driver@tapro.example', ...returned })._unwrapOrThrow()

  // The two failures are met one after the other: the first attempt stops at the status check, the
  // retry gets past it and fails at the synchronisation itself. The second retry succeeds, and the
  // count falls from 7 to 6.
  server.control.troubles.add({ path: '/status', status: 503 })
  server.control.troubles.add({ path: '/sync', status: 503 })
  await synchronizeInField(page)
  await page.getByRole('alertdialog', { name: /Cannot synchronize in the field/ }).waitFor()
  await button(page, 'Retry').tap()
  await page.getByRole('alertdialog', { name: /Synchronization failed/ }).waitFor()
  await button(page, 'Retry').tap()
  await page.getByRole('button', { name: /^6\s*Barrels in my car/ }).waitFor()
})
