/*
 * Opens the dialog for two farmers in turn and checks that nothing of the first shows up for the
 * second. The sync is held back by hand, which makes the moment before the barrels are known
 * testable. At the end it follows a call and the way to the barrels.
 */
import { act, fireEvent, render, screen } from '@testing-library/react'
import { beforeAll, expect, it, vi } from 'vitest'
import { startClient } from '@/app/frame/guard/testing/startClient'
import { AroundSheets } from '@/app/kit/testing/AroundSheets'
import { simulatedHandset } from '@/app/platform/simulated/handset'
import { TaproSdk } from '@/client'
import { Barrel, BarrelId } from '@/domain/collection'
import { ResultAsync } from '@/domain/kernel'
import { Farm, type Farmer, FarmId, PlotId } from '@/domain/registry'
import { registerGrower } from '@/domain/registry/testing'
import { type FarmerInfoController, FarmerInfoDialog, useFarmerInfoController } from './FarmerInfoDialog'

beforeAll(() => startClient('field-agent', 'warehouse-operator'))

/**
 * Goes into names, phone numbers and barrel labels to keep them distinct. It has to stay a single
 * digit, or the phone numbers would grow longer.
 */
let made = 0
const growerWith = async (farmNames: string[], barrelCount: number): Promise<Farmer> => {
  const number = ++made
  const farmer = await registerGrower({
    name: { first: `Farmer ${number}`, last: 'Ngo' },
    phoneNumber: `23767123456${number}`,
  })
  for (const name of farmNames) {
    const farm = { farmerId: farmer.id, plotId: PlotId.generate(), landRight: 'owner', name, isActive: true } as const
    await Farm.register(FarmId.generate(), farm)._unwrapOrThrow()
  }
  // A barrel has to be registered and picked up before it can be handed to the farmer, and each
  // step must succeed for it to count as being there.
  for (let barrels = 0; barrels < barrelCount; barrels++) {
    const content = { barrelType: 'standard', labelNumber: `00${number}${barrels}00`, isRfidTagReady: true } as const
    const [barrel] = await Barrel.register(BarrelId.generate(), content)._unwrapOrThrow()
    await barrel.pickUpFromPickupZone()._unwrapOrThrow()
    await barrel.handToFarmer({ farmerId: farmer.id })._unwrapOrThrow()
  }
  return farmer
}

/**
 * Set on each render of Opener, so that the test can open and close the dialog from outside.
 */
let controller: FarmerInfoController
function Opener() {
  controller = useFarmerInfoController()
  return <FarmerInfoDialog controller={controller} />
}

/**
 * Returns the promise of the answer without awaiting it, since it settles only when the dialog is
 * answered.
 */
const open = (farmer: Farmer) => {
  let answer: Promise<string | undefined> | undefined
  act(() => {
    answer = controller.open({ farmer, withBarrels: true, isOnline: true })
  })
  return answer
}

it('never shows what belongs to the farmer before', async () => {
  const [first, second] = [await growerWith(['Old mill'], 1), await growerWith(['River', 'Hill'], 2)]
  let endSync = () => {}
  const sync = new Promise<void>(resolve => {
    endSync = resolve
  })
  // Stays pending until endSync is called, and with it the online count of barrels.
  vi.spyOn(TaproSdk.client, 'waitForSync').mockReturnValue(ResultAsync.fromSafePromise(sync))
  render(<Opener />, { wrapper: AroundSheets })

  void open(first)
  await screen.findByText('Old mill')
  screen.getByText('Plot:')
  act(() => controller.resolve())
  const answer = open(second)
  // Checked at once, with no waiting, as old farms would be visible just in this first moment. The
  // label is plural while the number of farms is unknown.
  expect(screen.queryByText('Old mill')).toBeNull()
  screen.getByText('Plots:')
  // The order of the farms is left open. The normalizer keeps the line break, which would
  // otherwise be turned into a space.
  await screen.findByText(/^River\nHill$|^Hill\nRiver$/, { normalizer: text => text })

  // Without a count the row leads nowhere, so it isn't a button yet.
  expect(screen.queryByRole('button', { name: /^Barrels:/ })).toBeNull()
  await act(async () => endSync())
  // This is the second farmer's number, ending in 2. The row shows the local form, but the full
  // one with its country code is dialled.
  fireEvent.click(await screen.findByRole('button', { name: /671234562$/ }))
  expect(simulatedHandset.dialled).toEqual(['+237671234562'])
  fireEvent.click(await screen.findByRole('button', { name: /^Barrels: ?2$/ }))
  expect(await answer).toBe('view-barrels')
})
