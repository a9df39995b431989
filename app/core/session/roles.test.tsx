/*
 * Runs the choice of the active role against the real `deviceStore` module, with tokens made on
 * the spot. Each case checks the role returned, the number of writes and what is stored
 * afterwards.
 */
import { expect, it, vi } from 'vitest'
import { base64url } from '@/domain/kernel'
import { chooseActiveRole } from './activeRole'
import { deviceStore } from './deviceStore'
import { formatRoleName } from './roles'

/**
 * `JSON.stringify` leaves out undefined roles, so the last case has a body without that field.
 */
const makeToken = (body: object) => `e30.${base64url.encode(JSON.stringify(body))._unwrapOrThrow()}.signature`

it.each([
  ['the chosen role while it is granted', 'hub-operator', ['driver', 'hub-operator'], 'hub-operator'],
  ['another role when it is not granted any more', 'hub-supervisor', ['driver', 'hub-operator'], 'driver'],
  ['no role without screens while there is another', 'admin', ['admin', 'driver'], 'driver'],
  ['a role without screens when there is no other', undefined, ['admin', 'accountant'], 'admin'],
  ['nothing when nothing is granted', undefined, undefined, undefined],
])('takes %s', async (_, stored, roles, active) => {
  // The cases share one store, so a case without a stored role must clear what the one before
  // left.
  await (stored ? deviceStore.write({ active_user_role: stored }) : deviceStore.remove(['active_user_role']))
  // Spied on only now, so that the write that prepares the case isn't counted.
  const write = vi.spyOn(deviceStore, 'write')
  expect((await chooseActiveRole(makeToken({ roles })))._unwrapOrThrow()).toBe(active)
  // A role that stays as stored is not written again; with nothing stored and nothing granted,
  // there is no write either.
  expect(write).toHaveBeenCalledTimes(active === stored ? 0 : 1)
  write.mockRestore()
  expect((await deviceStore.read(['active_user_role']))._unwrapOrThrow()).toEqual(
    active ? { active_user_role: active } : {},
  )
})

it('writes the name of a role for people', () => {
  // The doubled hyphen yields an empty word, which is dropped.
  expect(formatRoleName(' hub--supervisor ')).toBe('Hub Supervisor')
  expect(formatRoleName(undefined)).toBe('')
})
