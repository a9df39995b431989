/*
 * Opens the fill level sheet for a filled barrel, presses the slider's marks and the confirm
 * button, and watches the callback, the harvest volume and the calls that append to the event
 * storage. One case covers untouched, restored and twice confirmed levels, the other a recording
 * that fails.
 */
import { cleanup, fireEvent, screen, waitFor } from '@testing-library/react'
import { afterEach, expect, it, vi } from 'vitest'
import { openSheet } from '@/app/kit/testing/openSheet'
import type { Barrel } from '@/domain/collection'
import { CollectionDay } from '@/domain/collection/testing'
import { ChangeBarrelFillLevelDialog } from './ChangeBarrelFillLevelDialog'

afterEach(cleanup)

/**
 * Unmounts the earlier sheet first, because `getByRole` throws when two buttons share a name. Each
 * opening gets its own mock, so calls are counted per opening.
 */
const openFor = (barrel: Barrel) => {
  cleanup()
  const onConfirm = vi.fn()
  void openSheet(ChangeBarrelFillLevelDialog, { barrel, onConfirm })
  return onConfirm
}
const press = (name: string) => fireEvent.click(screen.getByRole('button', { name }))
const confirm = () => press('Confirm Fill Level')

it('records a fill level once, and only when it is another one', async () => {
  const day = new CollectionDay()
  const [barrel] = (await day.fillBarrels(50)).exportArray() as [Barrel]
  const append = vi.spyOn(day.storages.events, 'append')

  const untouched = openFor(barrel)
  confirm()
  await waitFor(() => expect(untouched).toHaveBeenCalled())
  // The level goes from 50 to 40 and back to 50, so a choice was made but equals the recorded
  // volume.
  const broughtBack = openFor(barrel)
  press('40 L')
  press('50 L')
  confirm()
  await waitFor(() => expect(broughtBack).toHaveBeenCalled())
  expect(append).not.toHaveBeenCalled()

  const changed = openFor(barrel)
  press('40 L')
  confirm()
  // Pressed while the first recording is still pending, so it must be ignored.
  confirm()
  await waitFor(() => expect(changed).toHaveBeenCalled())
  expect(barrel.harvest?.volumeInLiters).toBe(40)
  expect(append).toHaveBeenCalledOnce()
  expect(changed).toHaveBeenCalledOnce()
})

it('stays open and says why when the level can’t be recorded', async () => {
  vi.spyOn(console, 'error').mockReturnValue()
  const day = new CollectionDay()
  const [barrel] = (await day.fillBarrels(50)).exportArray() as [Barrel]
  // After this sign-in the recording is refused, which the message below shows.
  day.signIn('hub-operator')
  const onConfirm = openFor(barrel)
  press('10 L')
  confirm()
  await screen.findByText(/^Could not save: /)
  expect(onConfirm).not.toHaveBeenCalled()
  expect(screen.getByRole('slider').getAttribute('aria-valuetext')).toBe('10 L')
})
