/*
 * Runs farmers through their commands against a registry that is started anew for each test, and
 * checks the state, the refusals and the recorded events. Most tests take one farmer through a
 * chain of steps, so a step relies on what the earlier ones left behind. Where a command should
 * succeed, _unwrapOrThrow makes an unexpected refusal fail the test. Where it should not,
 * messageOf or refusal gets hold of the error to compare.
 */
import { beforeEach, describe, expect, test } from 'vitest'
import { CDateTime, entityManager } from '@/domain/kernel'
import { contexts } from '@/domain/kernel/testing'
import { FarmId } from '../farm'
import { PlotId } from '../plot'
import { grower, messageOf, refusal, registerGrower, startRegistry } from '../testing'
import { Farmer, FarmerEntityConflict, FarmerId, FullName, NationalId } from '.'

let stores: ReturnType<typeof startRegistry>
// The tests reuse the same phone numbers and names, so farmers left over from another test would
// set off the uniqueness checks.
beforeEach(() => {
  stores = startRegistry()
})

/**
 * No name is passed, so these farms get a generated one.
 */
const farmOn = (plotId: string, isActive = true) => ({ plotId, landRight: 'owner' as const, isActive })

test('a grower is taken on, signs a contract and falls out when it can no longer be reached', async () => {
  const farmer = await registerGrower({ isRfidTagReady: true })
  expect(farmer).toMatchObject({ status: 'Pending', rfidTagStatus: 'OK', notes: '' })

  // The farms are checked before the event is recorded, so the missing phone and payment
  // confirmations are not mentioned yet.
  expect(await messageOf(farmer.onboard())).toBe('Cannot onboard with no active farms')
  const plotId = PlotId.generate()
  await farmer.registerFarm(FarmId.generate(), farmOn(plotId))._unwrapOrThrow()
  expect((await farmer.getActiveFarms()._unwrapOrThrow()).findByPlotId(plotId).isOk()).toBe(true)

  // With an active farm in place the farmer's own conditions are reached, and those that fail are
  // listed together.
  expect(await messageOf(farmer.onboard())).toBe(
    'Farmer cannot be activated: Phone number is not confirmed; Payment method is not configured',
  )
  await farmer.confirmPhoneNumber()._unwrapOrThrow()
  await farmer.changePaymentMethod({ method: 'momo' })._unwrapOrThrow()
  // No number was given for the payment, so it uses the farmer's, which was confirmed just before.
  // The method itself still has to be confirmed, as the next refusal shows.
  expect(farmer.paymentMethod?.credentials.phoneNumber.isConfirmed()).toBe(true)
  expect(await messageOf(farmer.onboard())).toBe('Farmer cannot be activated: Payment method is not confirmed')
  await farmer.confirmPaymentMethod(contexts.accountant)._unwrapOrThrow()

  expect(await messageOf(farmer.signContract())).toBe('Farmer cannot sign contract: Farmer is not onboarded')
  await farmer.onboard({ notes: 'Speaks Bulu' })._unwrapOrThrow()
  // Empty notes leave the earlier ones in place, hence "Speaks Bulu" below.
  await farmer.signContract({ notes: '' })._unwrapOrThrow()
  expect(farmer).toMatchObject({ status: 'Active', notes: 'Speaks Bulu' })
  expect(await messageOf(farmer.signContract())).toBe('Farmer cannot sign contract: Contract is already signed')

  // A time fixed through the context lets deactivatedAt be compared exactly.
  const dateTime = CDateTime.fromISO('2030-04-01T08:00:00Z')
  // The new number is not confirmed, and that alone takes an active farmer out.
  await farmer.changePhoneNumber({ phoneNumber: '237677654321' }, { dateTime })._unwrapOrThrow()
  expect(farmer).toMatchObject({
    status: 'Inactive',
    deactivatedAt: dateTime,
    deactivationReason: 'Phone number is not confirmed',
  })

  await farmer.confirmPhoneNumber()._unwrapOrThrow()
  await farmer.activate()._unwrapOrThrow()
  expect(farmer).toMatchObject({ status: 'Active', deactivatedAt: undefined, deactivationReason: undefined })
  // Without a reason the field becomes an empty string, which tells this state from the undefined
  // of an active farmer.
  await farmer.deactivate()._unwrapOrThrow()
  expect(farmer).toMatchObject({ status: 'Inactive', deactivationReason: '' })

  // The three refused onboardings and two refused signings left no event. The phone change
  // deactivated the farmer without a FarmerDeactivated of its own, and the farm's registration is
  // not among the farmer's events.
  expect(stores.events.namesOf(farmer.getFullId())).toEqual([
    'FarmerRegistered',
    'FarmerPhoneNumberConfirmed',
    'FarmerPaymentMethodChanged',
    'FarmerPaymentMethodConfirmed',
    'FarmerOnboarded',
    'FarmerContractSigned',
    'FarmerPhoneNumberChanged',
    'FarmerPhoneNumberConfirmed',
    'FarmerActivated',
    'FarmerDeactivated',
  ])
})

test('a stored farmer comes back with its values', async () => {
  // Values that are easily damaged on the way to the store and back: an id with a space in it, a
  // leap day, and a full name that is more than first and last.
  const farmer = await registerGrower({
    nationalId: 'CM-1203 88',
    birthDate: '1980-02-29',
    paymentMethod: { method: 'momo', accountHolderName: { first: 'Jean', last: 'Ngo', full: 'Jean Pierre Ngo' } },
  })
  // Flushing writes the farmer out before the reset, so that loading has to build it from what was
  // stored; the check for a different object proves that it did.
  await entityManager().flush()._unwrapOrThrow()
  stores.entities.reset()

  const stored = await Farmer.loadById(farmer.id)._unwrapOrThrow()
  expect(stored).not.toBe(farmer)
  expect(stored.name.getFullName()).toBe('Amina Ngo')
  expect(String(stored.nationalId)).toBe('CM-1203 88')
  expect(stored.birthDate?.toISODate()).toBe('1980-02-29')
  expect(String(stored.paymentMethod?.credentials.phoneNumber)).toBe('+237671234567')
  expect(stored.paymentMethod?.credentials.accountHolderName?.getFullName()).toBe('Jean Pierre Ngo')
})

test('mobile money goes to the farmer, or to the account that was given until another one is', async () => {
  const farmer = await registerGrower({ paymentMethod: { method: 'momo' } })
  // A function, because the payment method has to be read again after each change.
  const account = () => String(farmer.paymentMethod?.credentials.phoneNumber)
  expect(account()).toBe('+237671234567')

  await farmer.changePaymentMethod({ method: 'momo', phoneNumber: '237699887766' })._unwrapOrThrow()
  // No number is given here, and the account from the step before stays; the farmer's own number
  // does not come back.
  await farmer.changePaymentMethod({ method: 'momo', confirmed: true })._unwrapOrThrow()
  expect(account()).toBe('+237699887766')
})

test('a blocked farmer keeps its phone, payment, photo and national id, and comes back as it may', async () => {
  const farmer = await registerGrower({ paymentMethod: { method: 'momo', confirmed: true } })
  await farmer.block({ reason: 'Sold wet sand' })._unwrapOrThrow()

  // Blocking again fails on the status, with another message than the commands below.
  expect(await messageOf(farmer.block({ reason: 'Again' }))).toBe('Unexpected farmer status: Blocked')
  // All five commands start while the array is built, before the first is awaited. That works
  // because each is refused and none changes the farmer for the next.
  for (const command of [
    farmer.changePhoneNumber({ phoneNumber: '237677654321' }),
    farmer.confirmPhoneNumber(),
    farmer.changePaymentMethod({}),
    farmer.updateNationalId({}),
    farmer.attachFile(FarmId.generate(), 'FarmerPhoto', 'image'),
  ]) {
    expect(await messageOf(command)).toBe('Farmer is blocked')
  }
  // The name is not among the things a block freezes.
  await farmer.updateName({ name: { first: 'Amina', last: 'Ngo Biya' } })._unwrapOrThrow()

  await farmer.unblock()._unwrapOrThrow()
  // Never onboarded, so the farmer goes back to Pending, with no trace of the block.
  expect(farmer).toMatchObject({ status: 'Pending', blockReason: undefined, deactivatedAt: undefined })

  await farmer.confirmPhoneNumber()._unwrapOrThrow()
  await farmer.registerFarm(FarmId.generate(), farmOn(PlotId.generate()))._unwrapOrThrow()
  await farmer.onboard()._unwrapOrThrow()
  // Replaces the payment method confirmed at registration with an unconfirmed one. After
  // onboarding, unblocking therefore leads to Inactive with that reason, and not to Pending.
  await farmer.changePaymentMethod({ method: 'momo' })._unwrapOrThrow()
  await farmer.block({ reason: 'Unpaid loan' })._unwrapOrThrow()
  await farmer.unblock()._unwrapOrThrow()
  expect(farmer).toMatchObject({ status: 'Inactive', deactivationReason: 'Payment method is not confirmed' })
})

test('a representative acts for a grower and is never paid or onboarded', async () => {
  const grower = await registerGrower()
  const [representative] = await Farmer.register(FarmerId.generate(), {
    type: 'representative',
    representativeOf: grower.id,
    regionId: grower.regionId,
    name: { first: 'Paul', last: 'Ngo' },
    phoneNumber: '237677654321',
  })._unwrapOrThrow()

  expect(representative).toMatchObject({ representativeOfFarmerId: grower.id, rfidTagStatus: 'Pending' })
  // True although no farm, payment method or confirmed phone was set up, which a grower would
  // need.
  expect(representative.canBeActive()).toBe(true)
  const mismatch = 'Farmer type mismatch: expected farmer, actual: representative'
  expect(await messageOf(representative.changePaymentMethod({ method: 'momo' }))).toBe(mismatch)
  expect(await messageOf(representative.signContract())).toBe(`Farmer cannot sign contract: ${mismatch}`)
  // The tag was not reported ready at registration, and a tag that is still Pending can't be
  // marked as damaged.
  expect(await messageOf(representative.markRfidTagDamaged(contexts.driver))).toBe(
    'Unexpected RFID tag status: Pending',
  )
})

describe('what belongs to one farmer', () => {
  // The first farmer registers with these values and the default phone number; the rows below
  // borrow from them to cause a clash.
  const taken = { nationalId: 'CM120388', name: { first: 'Amina', last: 'Ngo', full: 'Amina Grace Ngo' } }
  const free = { phoneNumber: '237677654321', name: { first: 'Paul', last: 'Ngo' } }

  // The first row clashes in phone, name and national id at once and shows that the phone is
  // reported first. The others clash in one thing. In the third, a name without a full form,
  // printed as (-), still meets the farmer who has one.
  test.each([
    ['a phone number', { ...taken, phoneNumber: '237671234567' }, 'Farmer with phone number +237671234567 is'],
    ['a name', { ...free, name: taken.name }, 'Farmer with name: Amina Ngo (Amina Grace Ngo) is'],
    ['a part of a name', { ...free, name: { first: 'Amina', last: 'Ngo' } }, 'Farmer with name: Amina Ngo (-) is'],
    ['a national id', { ...free, nationalId: taken.nationalId }, "Farmer with national ID: 'CM120388' is"],
  ])('%s is refused to a second one', async (_, payload, message) => {
    const first = await registerGrower(taken)
    // Chosen beforehand, so that the test can look for the refused farmer afterwards and find
    // nothing.
    const secondId = FarmerId.generate()

    const error = await refusal(Farmer.register(secondId, grower(payload)))
    expect(error).toBeInstanceOf(FarmerEntityConflict)
    // The conflict points at the farmer who holds the value, not at the one who was refused.
    expect(error).toMatchObject({ entityId: first.id, message: expect.stringContaining(message) })
    expect(error.message).toMatch(new RegExp(`already registered.*, existing farmer ID=${first.id}$`))
    expect((await Farmer.loadById(secondId)).isErr()).toBe(true)

    const second = await registerGrower(free)
    // The same three values are refused to a farmer who is registered already, so changes are
    // checked as registrations are.
    for (const change of [
      second.changePhoneNumber({ phoneNumber: '237671234567' }),
      second.updateName({ name: taken.name }),
      second.updateNationalId({ nationalId: taken.nationalId }),
    ]) {
      expect(await refusal(change)).toBeInstanceOf(FarmerEntityConflict)
    }
  })

  test('may be given to it again, and a name to a farmer of another region', async () => {
    const farmer = await registerGrower(taken)
    // Each value is found in the store, but on this same farmer, and so is no conflict.
    await farmer.changePhoneNumber({ phoneNumber: '237671234567' })._unwrapOrThrow()
    await farmer.updateName({ name: taken.name })._unwrapOrThrow()
    await farmer.updateNationalId({ nationalId: taken.nationalId })._unwrapOrThrow()
    // Names are compared within a region, and a newly generated id serves as another region.
    await registerGrower({ ...free, name: taken.name, regionId: FarmerId.generate() })

    // An update without an id removes the one that was there.
    await farmer.updateNationalId({})._unwrapOrThrow()
    expect(farmer.nationalId).toBeUndefined()
    expect((await Farmer.findByPhoneNumber('+237671234567')._unwrapOrThrow()).id).toBe(farmer.id)
  })
})

test('a farmer has one farm on a plot, and a dry run registers none', async () => {
  const farmer = await registerGrower()
  const plotId = PlotId.generate()
  const tried = FarmId.generate()
  // The plain call below uses the same id and plot again, which works only if the dry run left
  // neither taken.
  await farmer.pretend().registerFarm(tried, farmOn(plotId, false))._unwrapOrThrow()
  expect((await farmer.getFarms()._unwrapOrThrow()).length).toBe(0)

  await farmer.registerFarm(tried, farmOn(plotId, false))._unwrapOrThrow()
  // The farm on the plot is inactive, yet it blocks a second one of the same farmer.
  expect(await messageOf(farmer.registerFarm(FarmId.generate(), farmOn(plotId)))).toBe(
    `Farm with plotID=${plotId} is already registered`,
  )
  const farms = await farmer.getFarms()._unwrapOrThrow()
  expect(farms.exportEntityIds()).toEqual([tried])
  expect((await farmer.getActiveFarms()._unwrapOrThrow()).length).toBe(0)

  const [farm] = farms.exportArray()
  // The farm is activated and deleted behind the farmer's back. Onboarding must reload the farms
  // to notice, and the plot must be free again for the last registration.
  await farm?.activate()._unwrapOrThrow()
  await farm?.delete()._unwrapOrThrow()
  expect(await messageOf(farmer.onboard())).toBe('Cannot onboard with no active farms')
  await farmer.registerFarm(FarmId.generate(), farmOn(plotId))._unwrapOrThrow()
})

// Each row spoils one value of an otherwise good registration. The plus is refused on input
// although numbers are printed with one, and 2001 was no leap year.
test.each<[string, object]>([
  ['blanks for a name', { name: { first: '  ', last: 'Ngo' } }],
  ['a phone number with a plus', { phoneNumber: '+237671234567' }],
  ['a date that no calendar has', { birthDate: '2001-02-29' }],
  ['a damaged national id', { nationalId: ' CM12' }],
  ['somebody whom a grower stands for', { representativeOf: FarmerId.generate() }],
  ['an unknown payment method', { paymentMethod: { method: 'cheque' } }],
])('a registration with %s is refused', async (_, changes) => {
  const id = FarmerId.generate()
  const registration = Farmer.register(id, { ...grower(), ...changes })
  await refusal(registration)
  // A refused registration must leave nothing behind under its id.
  expect((await Farmer.loadById(id)).isErr()).toBe(true)
})

test('names and national ids are checked where they are made', () => {
  expect(FullName.construct({ first: 'A'.repeat(101), last: 'Ngo' }).isErr()).toBe(true)
  // isValid is handed over bare, so it must work without its class as this. Single separators
  // between letters and digits pass; doubled, trailing or lone ones don't, nor does a text of 51
  // characters.
  expect(['CM 12/03-88.A', '7'].every(NationalId.isValid)).toBe(true)
  expect(['', '-', 'CM--12', 'CM12 ', 'a'.repeat(51)].some(NationalId.isValid)).toBe(false)
})
