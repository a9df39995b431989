/*
 * Takes a barrel through the hub: weighing, a failed quality check that the supervisor overrules,
 * fermentation, the tumbler, the drying table and the jute bag. Each step starts on the screen
 * where the one before ended, so the order is fixed. `fillTumbler` and `dry` ask the server for
 * something free and return its label number, by which later steps find the batch on the screens.
 */
import { tagOf } from '@/app/platform/simulated/tagOf'
import type { DryingTable } from '@/domain'
import type { RunningServer } from '@/server'
import { button } from '../field/pickup'
import { entitiesOf } from '../harness/entitiesOf'
import type { Handset } from '../harness/Screen'
import { tumblersOf } from '../hub/newBatch'
import { signIn } from '../shell/signIn'
import { card, reads, scan, type TaggedBarrel } from './onScreen'

/**
 * The Barrels tab serves as the sign that a task is finished and its screens are closed.
 */
const home = (handset: Handset) => handset.getByRole('tab', { name: 'Barrels' })

export async function weigh(operator: Handset, barrel: TaggedBarrel, farmer: string) {
  await card(operator, 'Need to be checked in').tap()
  await card(operator, 'Need to be weighed').tap()
  // The estimate of 8.25 kg for 25 L comes back on the farmer's note in `followBack`.
  await reads(operator, '1 barrel', '25 L ≈ 8.25 kg')
  await operator.getByRole('radio', { name: farmer }).tap()
  await button(operator, 'Proceed to Weighing').tap()
  await scan(operator, barrel)
  // Later screens show 41.00 kg for this barrel, 1.5 kg less than the gross weight entered here.
  await operator.getByRole('textbox', { name: 'Gross:' }).fill('42.5')
  await button(operator, 'Confirm').tap()
  await button(operator, 'Confirm Check In').tap()
  await home(operator).waitFor()
}

/**
 * A bad rating with a reason puts the barrel among the escalated ones. `letPass` looks for the
 * same reason, so both must be given the same text.
 */
export async function escalate(operator: Handset, farmer: string, reason: string) {
  await card(operator, 'Need quality control').tap()
  await operator.getByRole('radio', { name: farmer }).tap()
  await button(operator, 'Proceed to Quality Control').tap()
  await operator.getByRole('radio', { name: 'Bad' }).tap()
  await operator.getByRole('checkbox', { name: 'Low harvest quality' }).tap()
  await operator.getByRole('textbox', { name: 'Escalation reason' }).fill(reason)
  await button(operator, 'Finish Quality Control').tap()
  await button(operator, 'Confirm Quality').tap()
  await home(operator).waitFor()
}

/**
 * Runs on the supervisor's own handset, which is opened and signed in here for the first time. The
 * operator's handset stays where `escalate` left it.
 */
export async function letPass(supervisor: Handset, { labelNumber }: TaggedBarrel, reason: string) {
  await supervisor.open()
  await signIn(supervisor, 'supervisor')
  await card(supervisor, 'Escalated').tap()
  await reads(supervisor, 'Escalated by:', 'Paul Nkolo')
  await reads(supervisor, 'Low Harvest Quality', reason)
  await reads(supervisor, labelNumber, '25 L', '41.00 kg')
  // The latest doubt is the first.
  await button(supervisor, 'Resolve').first().tap()
  await supervisor.getByRole('radio', { name: 'Premium Export' }).tap()
  // The first tap opened the form, and its own Resolve button is the last on the screen.
  await button(supervisor, 'Resolve').last().tap()
  await home(supervisor).waitFor()
}

/** Nobody waits for 48 hours here. */
export async function endFermentation(operator: Handset, farmer: string) {
  // The barrel is marked as ready by hand, so the clock needn't be moved.
  await card(operator, 'Anaerobic fermentation').tap()
  await card(operator, farmer).tap()
  await button(operator, 'Mark as Ready for Batch').tap()
  await button(operator, 'Back').last().tap()
}

export async function fillTumbler(operator: Handset, barrel: TaggedBarrel, server: RunningServer): Promise<string> {
  // Asked from the server, since earlier data may keep some tumblers busy. The first available one
  // is taken, and without one the journey stops with a clear message.
  const tumbler = (await tumblersOf(server)).find(({ status }) => status === 'available')
  if (!tumbler) throw new Error('Every tumbler is busy')
  await card(operator, 'Ready for a batch').tap()
  await button(operator, 'Create a Batch').tap()
  await operator.getByText('Select tumbler:').waitFor()
  // The tag carries the tumbler's id, whereas the screens show its label number. It is built here,
  // unlike the barrel's tag, which the application wrote.
  await operator.touchTag(tagOf({ type: 'T', payload: { tumblerId: tumbler.id } }))
  await button(operator, 'Choose Tumbler').tap()
  await scan(operator, barrel)
  await button(operator, 'Confirm').tap()
  // Typed with a decimal comma. `followBack` expects it as 5.5.
  await operator.getByRole('textbox', { name: 'pH' }).fill('5,5')
  await operator.getByRole('textbox', { name: 'brix%' }).fill('20')
  await button(operator, 'Create Batch').tap()
  await button(operator, 'Confirm').last().tap()
  // Going back has to wait until the batch is created and the list stands again.
  await button(operator, 'Create a Batch').waitFor()
  await button(operator, 'Back').last().tap()
  return tumbler.labelNumber
}

/**
 * Needs the batch that `fillTumbler` created, and ends with the batch moved on to bagging, where
 * `bag` takes over.
 */
export async function dry(operator: Handset, tumbler: string, server: RunningServer): Promise<string> {
  const tables = await entitiesOf<DryingTable>(server, 'DryingTable')
  const table = tables.find(({ status }) => status === 'available')
  if (!table) throw new Error('Every drying table is busy')
  await operator.getByRole('tab', { name: 'Batches' }).tap()
  // The tumbler has fermented other batches before.
  await operator
    .getByRole('button', { name: `${tumbler} — ` })
    .first()
    .tap()
  await button(operator, 'Move to Drying').tap()
  await operator.touchTag(tagOf({ type: 'D', payload: { dryingTableId: table.id } }))
  await button(operator, 'Choose').tap()
  await button(operator, 'Confirm').tap()
  await button(operator, 'Move to Bagging').tap()
  await operator.getByRole('textbox', { name: 'Moisture Level' }).last().fill('6,5')
  // Without `exact`, the name would also match any longer one that contains it.
  await operator.getByRole('radio', { name: 'Dark Brown', exact: true }).tap()
  await operator.getByRole('radio', { name: 'Acid' }).tap()
  await button(operator, 'Save & Proceed').tap()
  await button(operator, 'Confirm').tap()
  return table.labelNumber
}

/**
 * The cable tie's code identifies the bag from here on: `store` and `ship` find it by the same
 * code.
 */
export async function bag(operator: Handset, cableTie: string) {
  await button(operator, 'Add Jute Bag').tap()
  await operator.showCode(cableTie)
  await operator.getByRole('textbox', { name: 'Total Weight:' }).fill('12')
  // The button that opened the form has the same name, so the last one is meant.
  await button(operator, 'Add Jute Bag').last().tap()
  // The bag must be counted before bagging is finished. The 12 that was typed shows as 12.00 kg.
  await operator.getByText('12.00 kg weighed').waitFor()
  await button(operator, 'Finish Bagging').tap()
  // The 0,3 and the 0,2 below reappear in `followBack` as 0.30 kg and 0.20 kg.
  await operator.getByRole('textbox', { name: 'Foreign matter weight:' }).fill('0,3')
  await operator.getByRole('textbox', { name: 'Defective beans weight:' }).fill('0,2')
  await button(operator, 'Confirm').tap()
  await operator.getByText('Bagged').first().waitFor()
  await button(operator, 'Back').last().tap()
}
