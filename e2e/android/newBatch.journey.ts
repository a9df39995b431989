/*
 * Leads an operator from the start screen through tumbler, barrels and measured values to a
 * finished batch, then checks on the server that the tumbler is taken. The barrels and the free
 * tumbler come from the server's own data.
 */
import { button } from '../field/pickup'
import { findCocoaForBatch, tumblersOf } from '../hub/newBatch'
import { signIn } from '../shell/signIn'
import { expect, journey } from './index'
import { scan } from './pickup'

journey('an operator empties the barrels of a harvest into a tumbler', async ({ phone, server }) => {
  const { ready, free } = await findCocoaForBatch(server)
  await signIn(phone, 'operator')
  await phone.getByRole('button', { name: 'Ready for a batch' }).tap()
  await button(phone, 'Create a Batch').tap()
  await phone.getByText('Select tumbler:').waitFor()
  // The tumbler is named by touching its tag, so the screen that asks for it must be up first.
  await phone.touch({ type: 'T', payload: { tumblerId: free.id } })
  await button(phone, 'Choose Tumbler').tap()
  await scan(phone, ...ready.barrels)
  await button(phone, 'Confirm').tap()
  await phone.getByRole('textbox', { name: 'pH' }).fill('5,5')
  await phone.getByRole('textbox', { name: 'brix%' }).fill('20')
  await button(phone, 'Create Batch').tap()
  await phone.getByText('1000 L').waitFor()
  await button(phone, 'Confirm').tap()
  // The start screen is back before the server is asked.
  await button(phone, 'Create a Batch').waitFor()
  expect((await tumblersOf(server)).find(({ id }) => id === free.id)).toMatchObject({ status: 'busy' })
})
