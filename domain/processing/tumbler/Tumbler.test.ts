/*
 * Drives tumblers through their commands against in-memory storage and checks the resulting
 * fields, the refusal messages and the role rules. Each test begins signed in as hub supervisor,
 * who is in all the tumbler role sets; the test about rights switches the role afterwards. Many
 * refusals are compared by exact message, so rewording an error breaks them.
 */
import { beforeEach, describe, expect, it } from 'vitest'
import { CDateTime, EntityId, entityManager, type UserRole, ValidationFailed } from '@/domain/kernel'
import { contexts, startInMemory } from '@/domain/kernel/testing'
import { messageOf, refusal } from '@/domain/registry/testing'
import { registerTumblerPackage, Tumbler, TumblerCollection, TumblerId, tumblerLabelNumber } from '.'

const signIn = (role: UserRole) => entityManager().setEventContext({ context: contexts[role] })
/**
 * No such batch exists; a tumbler stores the id without looking it up.
 */
const batchId = EntityId().generate()

beforeEach(() => {
  // Starts afresh for each test, which lets the tests reuse label 07 although a label can be taken
  // once only.
  startInMemory(contexts['hub-supervisor'])
  registerTumblerPackage()
})

async function register(payload: Partial<Parameters<typeof Tumbler.register>[1]> = {}) {
  // The payload comes last, so even an explicit undefined replaces a default.
  const complete = { labelNumber: '07', volumeInLitres: 500, isAvailable: true, ...payload }
  const [tumbler] = await Tumbler.register(TumblerId.generate(), complete)._unwrapOrThrow()
  return tumbler
}

describe('registration', () => {
  it('puts a tumbler out of service, without a tag, unless told otherwise', async () => {
    const expected = { status: 'unavailable', rfidTagStatus: 'Pending', notes: '', batchId: undefined }
    expect(await register({ isAvailable: undefined })).toMatchObject(expected)
    const ready = await register({ labelNumber: '08', isRfidTagReady: true })
    expect(ready).toMatchObject({ status: 'available', rfidTagStatus: 'OK' })
  })

  it.each([
    { labelNumber: '00' },
    { labelNumber: '7' },
    { labelNumber: '100' },
    { labelNumber: '1a' },
    { volumeInLitres: 0 },
    { volumeInLitres: 2.5 },
    { colour: 'red' },
  ])('refuses %o', async payload => {
    // The case overrides the sound values, so each run has a single flaw: 2.5 isn't whole, 0 is
    // below the minimum of 1, and colour is a key the strict schema doesn't know.
    const complete = { labelNumber: '07', volumeInLitres: 500, ...payload }
    expect(await refusal(Tumbler.register(TumblerId.generate(), complete))).toBeInstanceOf(ValidationFailed)
  })

  it('gives a label number once in a facility, also to the tumbler that has it', async () => {
    const tumbler = await register()
    const taken = 'Tumbler label number 07 is already in use'
    expect(await messageOf(Tumbler.register(TumblerId.generate(), { labelNumber: '07', volumeInLitres: 1 }))).toBe(
      taken,
    )
    // The check doesn't exempt the tumbler itself, so keeping its own number is refused too.
    expect(await messageOf(tumbler.changeLabelNumber({ labelNumber: '07' }))).toBe(taken)

    // The same supervisor in another facility: labels are compared within the facility of the
    // context.
    const elsewhere = { ...contexts['hub-supervisor'], facilityId: EntityId().generate() }
    const payload = { labelNumber: '07', volumeInLitres: 1 }
    expect((await Tumbler.register(TumblerId.generate(), payload, elsewhere)).isOk()).toBe(true)
    // The signed-in facility still has one tumbler; neither the refused one nor the one elsewhere
    // shows up.
    expect((await TumblerCollection.load()._unwrapOrThrow()).exportArray()).toEqual([tumbler])
  })

  it('reads typed numbers', () => {
    // An error would show as an empty string here.
    expect([7, '7', '07'].map(raw => tumblerLabelNumber(raw).unwrapOr(''))).toEqual(['07', '07', '07'])
    expect(['1a', '', 100].every(raw => tumblerLabelNumber(raw).isErr())).toBe(true)
  })
})

describe('service', () => {
  it('takes one batch after the other', async () => {
    const filledAt = CDateTime.fromISO('2025-03-14T08:00:00Z')
    const tumbler = await register()
    // Must leave the tumbler as it is, or the real filling below would be refused as busy.
    await tumbler.pretend().fillWith({ batchId })._unwrapOrThrow()
    // The given time has to end up in statusChangedAt.
    await tumbler.fillWith({ batchId }, { dateTime: filledAt })._unwrapOrThrow()
    expect(tumbler).toMatchObject({ status: 'busy', batchId, statusChangedAt: filledAt })
    await tumbler.free({ batchId })._unwrapOrThrow()
    expect(tumbler).toMatchObject({ status: 'available', batchId: undefined })
    await tumbler.fillWith({ batchId: EntityId().generate() })._unwrapOrThrow()
  })

  it('names what stands in the way', async () => {
    const tumbler = await register()
    const other = EntityId().generate()
    const mismatch = (expected: string, got: string) => `Tumbler status mismatch: expected ${expected}, got: '${got}'`
    expect(await messageOf(tumbler.free({ batchId }))).toBe(mismatch('busy', 'available'))
    expect(await messageOf(tumbler.enable())).toBe(mismatch('unavailable', 'available'))
    await tumbler.fillWith({ batchId })._unwrapOrThrow()
    // A busy tumbler breaks both the status rule and the no-batch rule; the status message is the
    // one that surfaces.
    expect(await messageOf(tumbler.fillWith({ batchId }))).toBe(mismatch('available', 'busy'))
    expect(await messageOf(tumbler.disable())).toBe(mismatch('available', 'busy'))
    expect(await messageOf(tumbler.free({ batchId: other }))).toBe(
      `Tumbler is expected to contains batchId=${other}, actual batchId=${batchId}`,
    )
  })

  it('keeps its notes unless new ones come, which may be empty', async () => {
    const tumbler = await register()
    await tumbler.disable({ notes: 'leaks' })._unwrapOrThrow()
    await tumbler.enable()._unwrapOrThrow()
    expect(tumbler.notes).toBe('leaks')
    // An empty text counts as new notes, unlike a missing one.
    await tumbler.disable({ notes: '' })._unwrapOrThrow()
    expect(tumbler).toMatchObject({ notes: '', status: 'unavailable' })
    await tumbler.updateNotes({ notes: 'new lid' })._unwrapOrThrow()
    await tumbler.updateNotes()._unwrapOrThrow()
    expect(tumbler.notes).toBe('')
  })
})

it('knows the state of its tag', async () => {
  const tumbler = await register()
  expect(await messageOf(tumbler.markRfidTagDamaged())).toBe('Unexpected RFID tag status: Pending')
  await tumbler.markRfidTagWritten()._unwrapOrThrow()
  await tumbler.markRfidTagDamaged()._unwrapOrThrow()
  // A tag already marked as damaged may be marked again.
  await tumbler.markRfidTagDamaged()._unwrapOrThrow()
  expect(tumbler.rfidTagStatus).toBe('Failed')
})

it('is filled by the hub and registered by its management', async () => {
  const tumbler = await register()
  // Belongs to the admin and management roles but not to the hub roles that may fill.
  signIn('warehouse-operator')
  expect(await messageOf(tumbler.fillWith({ batchId }))).toBe(
    'Access to Tumbler:TumblerFilled denied for warehouse-operator',
  )
  signIn('hub-operator')
  // Deleting takes an admin role, which the hub operator lacks.
  expect(await messageOf(tumbler.delete())).toBe('Access to Tumbler:TumblerDeleted denied for hub-operator')
})
