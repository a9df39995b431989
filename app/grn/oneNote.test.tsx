/*
 * Runs the form, print and view screens against real SQLite files and a simulated handset, to show
 * that one harvest leads to one note whatever is pressed or fails. Before each test a farmer with
 * one collected harvest is stored in a new database. The tests then open a screen above the
 * farmer's, act through its buttons, and compare the screen, the paper and the stored notes.
 */
import { NavigationContainer } from '@react-navigation/native'
import { cleanup, fireEvent, render, screen, waitFor } from '@testing-library/react'
import { StrictMode } from 'react'
import { Text } from 'react-native'
import { afterEach, beforeAll, beforeEach, expect, it, vi } from 'vitest'
import { drawSignature } from '@/app/components/printing/testing/note'
import { navigationRef, ROUTES } from '@/app/core/routes'
import { PlainStack } from '@/app/frame/guard/testing/PlainStack'
import { startClient } from '@/app/frame/guard/testing/startClient'
import { OverlayHost } from '@/app/kit/OverlayHost'
import { Surroundings } from '@/app/kit/testing/Surroundings'
import { simulatedHandset } from '@/app/platform/simulated/handset'
import { createSqliteDriver } from '@/client/sqlite/sqliteDriver.node'
import { makeDirectory } from '@/client/testing/directories'
import { moveToDisk } from '@/client/testing/startOnDisk'
import { type Barrel, type FarmHarvest, Grn, resetBarrel } from '@/domain/collection'
import { CollectionDay } from '@/domain/collection/testing'
import { entityManager } from '@/domain/kernel'
import { contexts } from '@/domain/kernel/testing'
import { FarmId, Village } from '@/domain/registry'
import { regionId, registerGrower, registerPlot } from '@/domain/registry/testing'
import { FarmerFormGRNScreen } from './form/FarmerFormGRNScreen'
import { GrnPrintScreen } from './print/GrnPrintScreen'
import { FarmerViewGRNScreen } from './view/FarmerViewGRNScreen'

/**
 * Shared by all tests, which is why the setup puts the printer back to a known state.
 */
const { printer, back } = simulatedHandset
/**
 * The pattern is greedy and removes everything up to the last comma, which leaves the signature
 * without its data URI prefix.
 */
const signed = { pricePerDryKg: 1500, signature: drawSignature().replace(/.*,/, '') }

beforeAll(() => startClient('driver'))
// Unmounts what a test rendered, so that the next one doesn't find two screens.
afterEach(cleanup)

let day: CollectionDay
let harvest: FarmHarvest

/** A farmer who gave 80 litres, which are 26.4 kg when dry, on a handset with real databases. */
beforeEach(async () => {
  // Keeps expected failures out of the test output.
  vi.spyOn(console, 'error').mockReturnValue()
  printer.change({ isBluetoothOn: true, mayTurnOn: true, printed: [], delayMs: 0 })
  day = new CollectionDay()
  // A new directory each time, so notes of an earlier test can't be counted in this one.
  moveToDisk(createSqliteDriver({ directory: makeDirectory() }))
  const [farmer, plot] = [
    await registerGrower({ paymentMethod: { method: 'momo', confirmed: true } }),
    await registerPlot(),
  ]
  await Village.register(plot.villageId, { name: 'Mukonje', regionId }, contexts.admin)._unwrapOrThrow()
  const farm = { plotId: plot.id, name: 'Hill', landRight: 'owner', isActive: true } as const
  await farmer.registerFarm(FarmId.generate(), farm)._unwrapOrThrow()
  await farmer.confirmPhoneNumber()._unwrapOrThrow()
  await farmer.onboard()._unwrapOrThrow()
  await farmer.signContract()._unwrapOrThrow()
  day.farmerId = farmer.id
  day.plotId = plot.id
  // Two barrels that stay at the farmer, with no note yet: the state in which the form offers
  // them.
  harvest = await day.collect([50, 30], { keepAtFarmer: true })
  // The screens read from the database, so the setup has to be written before one is opened.
  await entityManager().flush()._unwrapOrThrow()
})

/**
 * The farmer's screen lies below the opened one, so leaving has a place to go to and can be
 * checked by route. StrictMode makes React run mount effects twice in development, which would
 * reveal a screen that signs once per effect.
 */
const openOnTopOfFarmer = (name: string, params: object = {}) =>
  render(
    <StrictMode>
      <Surroundings>
        <OverlayHost>
          <NavigationContainer
            ref={navigationRef}
            initialState={{
              routes: [{ name: ROUTES.FARMER }, { name, params: { farmerId: day.farmerId, ...params } }],
            }}
          >
            <PlainStack.Navigator>
              <PlainStack.Screen name={ROUTES.FARMER}>{() => <Text>The farmer</Text>}</PlainStack.Screen>
              <PlainStack.Screen name={ROUTES.FORM_GRN} component={FarmerFormGRNScreen} />
              <PlainStack.Screen name={ROUTES.GRN_PRINT} component={GrnPrintScreen} />
              <PlainStack.Screen name={ROUTES.VIEW_GRN} component={FarmerViewGRNScreen} />
            </PlainStack.Navigator>
          </NavigationContainer>
        </OverlayHost>
      </Surroundings>
    </StrictMode>,
  )

const button = (name: string) => screen.findByRole('button', { name })
const press = async (name: string) => fireEvent.click(await button(name))
/**
 * Undefined while no navigator is mounted.
 */
const openRoute = () => navigationRef.getCurrentRoute()?.name
const storedGrns = () => entityManager().findMany(Grn, {})._unwrapOrThrow()

it('signs once, whatever the printer, the person and the back button do', async () => {
  // Bluetooth is off and can't be turned on, so the first print is bound to fail after the note is
  // saved.
  printer.change({ isBluetoothOn: false, mayTurnOn: false })
  openOnTopOfFarmer(ROUTES.GRN_PRINT, signed)
  back.press()
  // Pressed right after the screen opened: the back button must not leave while the work is under
  // way.
  expect(openRoute()).toBe(ROUTES.GRN_PRINT)
  await screen.findByText('Could not print: User did not enable Bluetooth')
  // A finger that is still where "Print GRN" was must not take that away.
  await press('Continue')
  expect(openRoute()).toBe(ROUTES.GRN_PRINT)
  // The failed print has not cost the note, and there is just one. It is kept to compare with
  // later.
  const [grn, ...others] = await storedGrns()
  expect(others).toEqual([])

  printer.change({ mayTurnOn: true })
  // Looked up once and clicked twice without waiting, as a double tap would do.
  const again = await button('Print Again')
  fireEvent.click(again)
  fireEvent.click(again)
  await screen.findByText('Printed')
  // One, because the failed try put nothing on paper and the second click was ignored.
  expect(printer.current().printed).toHaveLength(1)
  // 1500 for each of 26.4 kg makes 39600.
  expect(printer.current().printed[0]?.text).toContain('39600.00 XAF')

  back.press()
  await waitFor(() => expect(openRoute()).toBe(ROUTES.FARMER))
  expect(await storedGrns()).toEqual([grn])

  // A signature that came a second time finds nothing to sign for.
  cleanup()
  openOnTopOfFarmer(ROUTES.GRN_PRINT, signed)
  await screen.findByText('Could not save the GRN: FarmHarvest collection is empty')
  // No note was saved, so there is nothing that could be printed again.
  expect((await button('Print Again')).hasAttribute('disabled')).toBe(true)
  expect(await storedGrns()).toEqual([grn])

  cleanup()
  // With the id of a stored note the same screen prints that note and signs nothing: the paper
  // count goes up to two, the notes stay as they were.
  openOnTopOfFarmer(ROUTES.GRN_PRINT, { ...signed, grnId: grn?.id })
  await screen.findByText('Printed')
  expect(printer.current().printed).toHaveLength(2)
  expect(await storedGrns()).toEqual([grn])
})

it('shows no sum of a note that is left without harvests, and prints none', async () => {
  await day.sign(harvest)
  // Deleted after signing, so the note stays behind and covers nothing.
  await harvest.delete(contexts.system)._unwrapOrThrow()
  await entityManager().flush()._unwrapOrThrow()
  openOnTopOfFarmer(ROUTES.VIEW_GRN)
  await screen.findByText('No barrels belong to this GRN')
  // A zero would read like an agreed sum, so its absence is checked beside the message.
  expect(screen.queryByText('0.00 XAF')).toBeNull()
  await press('Close')
  await waitFor(() => expect(openRoute()).toBe(ROUTES.FARMER))
})

it('tells the same sum on the screen and on paper when a barrel was reset since', async () => {
  openOnTopOfFarmer(ROUTES.GRN_PRINT, signed)
  await screen.findByText('Printed')
  // Read again, because the signing happened through the screen after `harvest` was fetched in the
  // setup.
  const covered = await entityManager().findOne<FarmHarvest>(harvest._entityType, harvest.id)._unwrapOrThrow()
  const [barrel] = (await covered.getBarrels()._unwrapOrThrow()).exportArray()
  // The reset is done under another role than the driver's.
  day.signIn('hub-supervisor')
  await resetBarrel(barrel as Barrel, 'Leaks')._unwrapOrThrow()
  await entityManager().flush()._unwrapOrThrow()

  cleanup()
  openOnTopOfFarmer(ROUTES.VIEW_GRN)
  await screen.findByText('39600.00 XAF')
  await press('Print GRN')
  await screen.findByText('Printed')
  // The first print is from the signing and the second from after the reset. Both carry the full
  // 39600, so the emptied barrel still counts with what the farmer gave.
  expect(printer.current().printed.map(({ text }) => text.includes('39600.00 XAF'))).toEqual([true, true])
})

it('agrees on a price, and signs one note by hand', async () => {
  openOnTopOfFarmer(ROUTES.FORM_GRN)
  const price = await screen.findByRole('textbox', { name: 'Price per dry kilogram:' })
  const type = (text: string) => fireEvent.change(price, { target: { value: text } })
  // A comma, a sign, hex and exponent notation are no prices, and 0.001 is less than a hundredth.
  // Ninety trillion is 9e15 in hundredths, which still fits a safe integer, but times 26.4 it
  // doesn't. The last three are multiplied by 26.4: 0.5 gives 13.2, 12 gives 316.8 and 12.5 gives
  // 330.
  const offers = [
    ['12,5', undefined],
    ['-5', undefined],
    ['0x10', undefined],
    ['1e3', undefined],
    ['0.001', undefined],
    ['90000000000000', undefined],
    ['.', undefined],
    ['.5', '13.2 XAF'],
    ['12.', '316.8 XAF'],
    ['12.5', '330 XAF'],
  ] as const
  for (const [typed, total] of offers) {
    type(typed)
    // The blank in the pattern matters: the currency beside the price field is a bare "XAF" and
    // must not match. No match gives undefined, as the table expects.
    expect(screen.queryByText(/ XAF$/)?.textContent, typed).toBe(total)
    // The button follows the total: disabled just when none is shown.
    expect((await button('Form GRN')).hasAttribute('disabled'), typed).toBe(!total)
  }

  await press('Form GRN')
  await press('Form Manually')
  const number = await screen.findByRole('textbox', { name: 'GRN number:' })
  // Without dash and blanks these are 18 digits, of which the first 16 are kept. The two nines
  // fall off and the zeros in front stay.
  fireEvent.change(number, { target: { value: '0042-0000 0000 0000 99' } })
  const confirm = await button('Confirm')
  // The second click comes before the first save can finish, and must not lead to a second note.
  fireEvent.click(confirm)
  fireEvent.click(confirm)
  await waitFor(() => expect(openRoute()).toBe(ROUTES.FARMER))
  // The last price typed was 12.5, stored as 1250 hundredths.
  expect(await storedGrns()).toMatchObject([{ manualNumber: '0042000000000000', pricePerDryKg: { amount: 1250 } }])
  // The harvest itself has moved on too, so it is no longer waiting for a note.
  const covered = await entityManager().findOne(harvest._entityType, harvest.id)._unwrapOrThrow()
  expect(covered).toMatchObject({ status: 'awaiting-delivery' })
})

it('says why a note was not signed, and keeps the form', async () => {
  openOnTopOfFarmer(ROUTES.FORM_GRN)
  const price = await screen.findByRole('textbox', { name: 'Price per dry kilogram:' })
  fireEvent.change(price, { target: { value: '1500' } })
  await press('Form GRN')
  await press('Form Manually')
  fireEvent.change(await screen.findByRole('textbox', { name: 'GRN number:' }), { target: { value: '7' } })
  // The role changes while the form is open, so the refusal comes from the save and not from
  // opening the screen.
  day.signIn('hub-operator')
  await press('Confirm')
  await screen.findByText('Could not save the GRN: your role is not allowed to do this')
  // After a failure the form stays, and the person can try again without starting over.
  expect(openRoute()).toBe(ROUTES.FORM_GRN)
  expect(await storedGrns()).toEqual([])
})
