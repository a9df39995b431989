/*
 * Runs the shared field trip on the Android phone and compares the events the server recorded, in
 * their order, with the expected ones.
 */
import { button } from '../field/pickup'
import { makeTrip, planTrip, tripEvents } from '../field/trip'
import { signIn } from '../shell/signIn'
import { expect, journey } from './index'
import { scan } from './pickup'

journey('a field agent makes a whole trip', async ({ phone, server }) => {
  const trip = await planTrip(server)
  await signIn(phone, 'agent')
  await button(phone, 'At the Facility').tap()
  await button(phone, 'Return Barrels').waitFor()
  await button(phone, 'Leave').tap()
  await button(phone, 'In the Field').tap()
  // The trip's steps are shared, so the phone's way of scanning and its network are handed in.
  await makeTrip(phone, trip, { scan: (...barrels) => scan(phone, ...barrels), network: phone.network })
  expect(server.control.events().map(({ which }) => which)).toEqual(tripEvents)
})
