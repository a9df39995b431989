/*
 * An operator moves a batch to drying by holding a table's tag to the phone, and the server is
 * then asked where the batch is.
 */
import { batchLabelNumberLabel } from '@/app/components/batches/batchLabelNumberLabel'
import type { Batch, DryingTable } from '@/domain'
import { button } from '../field/pickup'
import { entitiesOf } from '../harness/entitiesOf'
import { findBatch } from '../hub/batches'
import { signIn } from '../shell/signIn'
import { expect, journey } from './index'

journey('a batch goes to the drying table whose tag was read', async ({ phone, server }) => {
  const batch = await findBatch(server, 'tumbler')
  const tables = await entitiesOf<DryingTable>(server, 'DryingTable')
  // Takes the second available table, so that an application which just picks the first one fails.
  // At least two must be available, which the cast only asserts.
  const [, free] = tables.filter(({ status }) => status === 'available') as [DryingTable, DryingTable]
  await signIn(phone, 'operator')
  await phone.getByRole('tab', { name: 'Batches' }).tap()
  await phone.getByRole('button', { name: batchLabelNumberLabel(batch.labelNumber) }).tap()
  await button(phone, 'Move to Drying').tap()
  await phone.touch({ type: 'D', payload: { dryingTableId: free.id } })
  await button(phone, 'Choose').tap()
  await phone.getByText(`${free.labelNumber} (Full)`).waitFor()
  await button(phone, 'Confirm').tap()
  // The next step is offered once the move is through, so the server is read after this.
  await button(phone, 'Move to Bagging').waitFor()
  const moved = (await entitiesOf<Batch>(server, 'Batch')).find(({ id }) => id === batch.id)
  expect(moved?.location).toEqual({ type: 'drying-table', id: [free.id] })
})
