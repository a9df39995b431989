/*
 * Drives the register dialog through its text field, radio and button, and checks when registering
 * is offered and what the sheet answers with.
 */
import { fireEvent, screen } from '@testing-library/react'
import { expect, it } from 'vitest'
import { openSheet } from '@/app/kit/testing/openSheet'
import { type BarrelRegistration, RegisterBarrelDialog } from './RegisterBarrelDialog'

it('registers a barrel only under a number that fits on its label', async () => {
  const answer = openSheet<undefined, BarrelRegistration>(RegisterBarrelDialog, undefined)
  const type = (text: string) => fireEvent.change(screen.getByRole('textbox'), { target: { value: text } })
  const register = () => fireEvent.click(screen.getByRole('button', { name: 'Register' }))
  const isOffered = () => screen.getByRole('button', { name: 'Register' }).getAttribute('aria-disabled') !== 'true'

  type('7')
  // A number alone is not enough: without a type the registration stays undefined.
  expect(isOffered()).toBe(false)
  fireEvent.click(screen.getByRole('radio', { name: /Small/ }))
  expect(isOffered()).toBe(true)
  // Small stays chosen from here on, so only the number can turn the button off.
  const wrong = ['', '0', '-5', '2.5', '1e3', '0x10', '1000000']
  const offered = wrong.filter(text => {
    type(text)
    return isOffered()
  })
  expect(offered).toEqual([])

  // Spaces and leading zeros are dropped on reading, so this is answered as 7.
  type(' 007 ')
  register()
  expect(await answer).toEqual({ labelNumber: 7, barrelType: 'small' })
})
