/*
 * Runs the whole trip of a field agent on a simulated handset and compares what the server then
 * holds with the expected events. The steps are shared through makeTrip, and this journey supplies
 * the taps and the network switch.
 */
import { expect, journey } from '../harness'
import { barrelsOf } from './barrels'
import { noOverlay, panel, scan } from './pickup'
import { makeTrip, planTrip, tripEvents } from './trip'
import { goToField } from './visit'

journey(
  'a field agent visits two farmers without a network, and returns what the car holds',
  async ({ page, server }) => {
    const trip = await planTrip(server)
    await goToField(page, 'agent')
    await makeTrip(page, trip, {
      async scan(...barrels) {
        await panel(page).waitFor()
        await noOverlay(page)
        await scan(page, ...barrels)
      },
      network: {
        turnOff: () => page.evaluate(() => handset.network.turnOff()),
        turnOn: () => page.evaluate(() => handset.network.turnOn()),
      },
    })
    // These are the three barrels filled at the first farmer. The server still places them there
    // although they have been driven away.
    const filled = trip.victor.barrels.slice(0, 3).map(({ id }) => id)
    const places = (await barrelsOf(server))
      .filter(({ id }) => filled.includes(id))
      .map(({ location }) => location.type)
    expect(places, 'until the notes are signed').toEqual(['farmer', 'farmer', 'farmer'])
    const events = server.control.events()
    // The whole list is compared, so an event that is missing, doubled or out of order fails the
    // journey.
    expect(events.map(({ which }) => which)).toEqual(tripEvents)
    const filling = events.filter(({ which }) => which === 'BarrelFilledWithHarvest')
    for (const { payload } of filling) expect(payload).toHaveProperty('volumeInLiters')
  },
)
