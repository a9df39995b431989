/*
 * Drives the manual picker through its sheet against sixty registered barrels. The first test
 * follows a choice through new choices and searches, the second one through a tag report that
 * fails. Both use the barrels that `beforeAll` writes, of which only number 3 has no ready tag.
 */
import { fireEvent, screen, waitFor } from '@testing-library/react'
import { beforeAll, expect, it, vi } from 'vitest'
import { startClient } from '@/app/frame/guard/testing/startClient'
import { openSheet } from '@/app/kit/testing/openSheet'
import { Barrel, BarrelId } from '@/domain/collection'
import { entityManager, errAsync, okAsync, RuntimeError } from '@/domain/kernel'
import { BarrelSelectManuallyDialog } from './BarrelSelectManuallyDialog'

beforeAll(async () => {
  startClient('driver', 'warehouse-operator')
  for (let number = 1; number <= 60; number++) {
    // With six digits each, labels compare as text in the order of their numbers, which `isLate`
    // relies on: '000051' > '000050'.
    const labelNumber = String(number).padStart(6, '0')
    await Barrel.register(BarrelId.generate(), {
      barrelType: 'standard',
      labelNumber,
      isRfidTagReady: number !== 3,
    })._unwrapOrThrow()
  }
  await entityManager().flush()._unwrapOrThrow()
})

const press = async (label: string) => fireEvent.click(await screen.findByRole('button', { name: new RegExp(label) }))
const damageSwitch = () => screen.queryByRole('switch', { name: 'Report Tag Damage' })
const canSelect = () => screen.getByRole('button', { name: 'Select' }).getAttribute('aria-disabled') !== 'true'
const search = (text: string) => fireEvent.change(screen.getByRole('textbox'), { target: { value: text } })

it('lists what the screen can take, and forgets a choice that a search may hide', async () => {
  const isLate = ({ labelNumber }: Barrel) => (labelNumber > '000050' ? okAsync() : errAsync(new RuntimeError('early')))
  void openSheet(BarrelSelectManuallyDialog, { query: {}, accept: isLate })
  await press('000051')
  expect(screen.queryByText('000050')).toBeNull()
  fireEvent.click(damageSwitch() as HTMLElement)
  expect(damageSwitch()?.getAttribute('aria-checked')).toBe('true')
  // Another barrel makes a new choice, so the damage mark of 000051 must not pass on to 000052.
  await press('000052')
  expect(damageSwitch()?.getAttribute('aria-checked')).toBe('false')

  // The label 000052 contains the trimmed "5", yet the choice goes, because it was made while the
  // field was empty.
  search(' 5 ')
  await waitFor(() => expect(canSelect()).toBe(false))
  search('54')
  // This choice is made with "54" already in the field, so it outlives the search that follows.
  await press('000054')
  await waitFor(() => expect(screen.queryByText('000053')).toBeNull())
  expect(canSelect()).toBe(true)
  search('%')
  await screen.findByText('No matching barrels found')
})

it('gives the barrel all the same when its tag can’t be reported', async () => {
  vi.spyOn(console, 'error').mockReturnValue()
  const answer = openSheet(BarrelSelectManuallyDialog, { query: {} })
  await press('000003')
  expect(damageSwitch()).toBeNull()
  await press('000002')
  fireEvent.click(damageSwitch() as HTMLElement)
  const report = vi.spyOn(Barrel.prototype, 'markRfidTagDamaged').mockReturnValue(errAsync(new RuntimeError('full')))
  fireEvent.click(screen.getByRole('button', { name: 'Select' }))
  // The report is still awaited here, so this press must be ignored. Otherwise the sheet would
  // answer with no barrel.
  fireEvent.click(screen.getByRole('button', { name: 'Cancel' }))
  await screen.findByText('Could not report the tag as damaged')
  expect(await answer).toMatchObject({ labelNumber: '000002', rfidTagStatus: 'OK' })
  expect(report).toHaveBeenCalledOnce()
})
