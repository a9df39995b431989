/*
 * Plays the first third of the season: the operator registers a barrel and writes its tag, then
 * the driver takes it out to a farmer and brings the cocoa in. The functions depend on where the
 * one before left the handset. `collect` ends at the farmer with the network off, and `bringIn`
 * starts there and turns it on again.
 */
import { button } from '../field/pickup'
import { returnCocoa } from '../field/trip'
import { visitFarmer } from '../field/visit'
import type { Handset } from '../harness/Screen'
import { agreeOnPrice } from '../notes/notes'
import { signIn } from '../shell/signIn'
import { openBarrelTags, registerBarrel } from '../tags/tags'
import { card, scan, type TaggedBarrel } from './onScreen'

export async function registerAndTag(operator: Handset, labelNumber: string): Promise<TaggedBarrel> {
  // Only a uid and no text, as the application has yet to write to it.
  const blank = { uid: '04b100016e7f80' }
  await operator.open()
  await signIn(operator, 'operator')
  await openBarrelTags(operator)
  await registerBarrel(operator, labelNumber)
  await operator.getByText(`Barrel ${labelNumber}`).waitFor()
  await operator.touchTag(blank)
  await button(operator, 'Yes').tap()
  // The same tag is held a second time, after the question has been answered with Yes.
  await operator.touchTag(blank)
  await button(operator, 'OK').tap()
  await button(operator, 'Back').last().tap()
  await button(operator, 'Back').last().tap()
  // The tag is read back from the simulated hardware, so later scans present what the application
  // itself wrote.
  return { labelNumber, tag: await operator.writtenTag(blank) }
}

/** Takes the barrel to a farmer without a network, and away again when it is full. Gives the total of the note. */
export async function collect(driver: Handset, barrel: TaggedBarrel, farmer: string): Promise<string> {
  await driver.open()
  await signIn(driver)
  await button(driver, 'At the Facility').tap()
  await button(driver, 'Pick Up Barrels').tap()
  await scan(driver, barrel)
  await button(driver, 'Confirm Pickup').tap()
  await button(driver, 'Leave the facility').tap()
  await button(driver, 'In the Field').tap()
  await button(driver, 'Visit Farmer').waitFor()
  // The field screen has to stand before the network goes. From here to `bringIn` the visit, both
  // scans, the price and the signature happen offline.
  await driver.network.turnOff()

  await visitFarmer(driver, farmer)
  await button(driver, 'Deliver Barrels').tap()
  await scan(driver, barrel)
  await button(driver, 'Confirm Delivery').tap()
  // The barrel that was just delivered is picked up again in the same visit, now from the barrels
  // with cocoa.
  await button(driver, 'Pick Up Barrels').tap()
  await card(driver, 'Barrels with cocoa').tap()
  await scan(driver, barrel)
  await button(driver, 'Finish Pick Up').tap()
  await button(driver, 'Confirm Pickup').last().tap()
  const total = await agreeOnPrice(driver, '1500')
  await driver.sign()
  await driver.getByText('Printed').waitFor()
  await button(driver, 'Continue').tap()
  // The same text is later sought on the printed label and on the operator's screen, so the format
  // has to match both: 12375 becomes "12375.00 XAF".
  return `${total.toFixed(2)} XAF`
}

export async function bringIn(driver: Handset) {
  await button(driver, 'Leave Farmer').tap()
  await button(driver, 'Leave').tap()
  // The network has to be back before the facility is entered, where the return takes place.
  await driver.network.turnOn()
  await button(driver, 'At the Facility').tap()
  await returnCocoa(driver)
  await driver.getByText('Which barrels do you want to return?').waitFor()
}
