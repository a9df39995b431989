/*
 * Runs the note against a fresh `CollectionDay` per test: which signing data is accepted, which
 * harvests a note covers, how a payment moves between its statuses, and how an id is read out.
 * Where signing is tried, the assertions look at the harvest as well as the note, because the two
 * have to change together or not at all.
 */
import { beforeEach, expect, it } from 'vitest'
import { CDateTime } from '@/domain/kernel'
import { FarmHarvestGrnCollection } from '../farm-harvest'
import { CollectionDay } from '../testing'
import { Grn, type GrnSigningData } from './Grn'
import { GrnId, humanReadableGrnId } from './ids'

let day: CollectionDay
beforeEach(() => {
  day = new CollectionDay()
})

it.each<[what: string, data: GrnSigningData, isManual: boolean | undefined]>([
  ['a signature', { pricePerDryKg: 0.01, signature: 'c2lnbg==' }, false],
  ['a manual number', { pricePerDryKg: 2, manualNumber: '0000000000000042' }, true],
  ['an empty signature beside the number', { pricePerDryKg: 2, manualNumber: '42', signature: '' }, true],
  ['both', { pricePerDryKg: 2, manualNumber: '42', signature: 'c2lnbg==' }, undefined],
  ['17 digits', { pricePerDryKg: 2, manualNumber: '00000000000000042' }, undefined],
  ['a number with a blank', { pricePerDryKg: 2, manualNumber: '4 2' }, undefined],
  ['a signature that is no Base64', { pricePerDryKg: 2, signature: 'c2lnbg=' }, undefined],
  ['no price', { pricePerDryKg: 0, signature: 'c2lnbg==' }, undefined],
])('signs with %s, or not', async (_, data, isManual) => {
  const harvest = await day.collect([50])
  const signed = await Grn.sign(GrnId.generate(), FarmHarvestGrnCollection.new(day.farmerId, [harvest]), data)
  expect(signed.isOk() ? signed.value[0].isManualGrn() : undefined).toBe(isManual)
  // A refused note must leave its harvest as it was, so the status is checked for both outcomes.
  expect(harvest.status).toBe(isManual === undefined ? 'collected' : 'awaiting-delivery')
})

it('signs for the listed harvests of the farmer and finds them again', async () => {
  const harvests = [await day.collect([50]), await day.collect([40])]
  const ids = harvests.map(({ id }) => id)
  const data = { farmerId: day.farmerId, pricePerDryKg: 2, manualNumber: '42' }
  const [grn] = await Grn.signByFarmHarvestIds(GrnId.generate(), ids, data)._unwrapOrThrow()
  expect((await grn.getFarmHarvests()._unwrapOrThrow()).exportArray()).toEqual(harvests)

  // The harvests exist but belong to somebody else, so loading leaves them out and nothing remains
  // to sign for.
  const another = { ...data, farmerId: GrnId.generate() }
  const refused = await Grn.signByFarmHarvestIds(GrnId.generate(), ids, another)
  expect(refused._unsafeUnwrapErr().message).toBe('FarmHarvest collection is empty')
})

it('is paid once, after as many failures as it takes', async () => {
  const grn = await day.sign(await day.collect([50]))
  day.signIn('accountant')
  const initiate = () => grn.initiatePayment({ paymentMethod: { method: 'momo' } })
  expect((await grn.markPaymentSucceeded())._unsafeUnwrapErr().name).toBe('GrnPaymentStatusMismatch')

  await initiate()._unwrapOrThrow()
  // The payment is pending now, and a new one may begin only from unpaid or failed.
  expect((await initiate()).isErr()).toBe(true)
  await grn.markPaymentFailed({ statusDescription: 'no such account' })._unwrapOrThrow()
  expect(grn.payment).toMatchObject({ method: 'momo', status: 'failed', statusDescription: 'no such account' })

  await initiate()._unwrapOrThrow()
  await grn.markPaymentSucceeded()._unwrapOrThrow()
  expect(grn).toMatchObject({ isPaid: true, payment: { status: 'success' } })
  expect((await initiate()).isErr()).toBe(true)
})

it('reads out as its day and eight digits', () => {
  const madeAt = CDateTime.fromISO('2025-03-14T23:30:00Z')
  const time = madeAt.toMillis().toString(16).padStart(12, '0')
  const id = `${time.slice(0, 8)}-${time.slice(8)}-7abc-8def-0000002a1f3c`
  // The last six hex digits, `2a1f3c`, are 2760508 in decimal, padded to eight digits. The day is
  // formatted from `madeAt` and not written out, since 23:30 UTC is already the next day in zones
  // further east.
  expect(humanReadableGrnId(id)).toBe(`${madeAt.toFormat('yyyyLLdd')}-02760508`)
})
